using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Somebody follows the lessons by taps, and each bubble that he sees is looked at.</summary>
public abstract class LessonTest : ScreenBattleTest
{
    private BattleTutorialMessage? last;

    protected TapPlayer hand { get; set; } = new();

    protected float aspect { get; set; } = 16 / 9f;

    /// <summary>The hints so far.</summary>
    protected List<string> hints { get; } = [];

    protected static Player player => Player.current;
    protected static BattleTutorialMessage? bubble => BattleTutorialMessage.all.Find(one => one.isVisible);

    protected static bool IsGiven(string lesson) => player.variables.Bool(lesson);

    protected void PlayUntil(Func<bool> until)
    {
        for (var frame = 0; frame < 900 * Time.StepsPerSecond; frame++)
        {
            if (Camera.main is { } camera)
                camera.aspect = aspect;
            if (BattleScene.current != null && scene.tutorial is { isRunning: true } && bubble is { } shown && shown != last)
                Look(last = shown);
            if (until())
                return;
            hand.Step();
            Run(1);
        }
        Assert.Fail($"Stuck in \"{Scenes.current}\" after: {hints.LastOrDefault()}");
    }

    /// <summary>Until so many more hints have come; the last one is still there.</summary>
    protected void PlayHints(int count)
    {
        count += hints.Count;
        PlayUntil(() => hints.Count == count);
        hand = new TapPlayer();
        InputFeed.TouchUp(1, default);
        Run(2);
    }

    /// <summary>Ends the game without a last save, and starts it again.</summary>
    protected static void Restart()
    {
        Kill();
        Startup.OpenFirstScene();
        Run(1);
    }

    private void Look(BattleTutorialMessage shown)
    {
        hints.Add(shown.text);
        Assert.DoesNotMatch("Tutorial|[{}]", shown.text);
        var (view, area, at) = (Camera.main!.view, shown.area, shown.transform.position);
        Assert.True(view.Contains(area.min) && view.Contains(area.min + area.size), $"\"{shown.text}\" leaves the screen");
        Assert.False(area.Overlaps(new Rect(at.X - 50, at.Y - 36, 100, 72)), $"\"{shown.text}\" covers what it is about");
        // On a crowded field, and above the buttons after some turns, no place is left that covers nobody.
        if (PopupBase.popupsCount > 0 || scene.aliveCreatures.Count > 8 || shown.subject == BattleTutorialMessage.Button)
            return;
        foreach (var stack in scene.aliveCreatures)
        {
            var plate = scene.ToHud(stack.transform.position + new Vector3(0, FieldTile.PlateHeight, 0));
            Assert.False(
                area.Overlaps(new Rect(plate.X - 14, plate.Y - 7, 28, 14)), $"\"{shown.text}\" covers the number of {stack.creature.name}");
        }
    }
}

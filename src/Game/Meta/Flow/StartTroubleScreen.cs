using System.Collections;

namespace Hexbanner;

/// <summary>
/// Explains why the game can't open its files, and lets the player try again. Nothing is loaded at this time, not even the account.
/// </summary>
public sealed class StartTroubleScreen : Component
{
    private const string SceneName = "start_trouble";
    private const float Width = 400, Height = 340;

    private static string text = "";
    private static Func<System.Threading.Tasks.Task> restart = () => System.Threading.Tasks.Task.CompletedTask;
    private static Action begin = () => { };

    public QvSpriteButton button;

    /// <param name="again">Starts what has failed once more.</param>
    /// <param name="next">Called after that, whether it has failed again or not.</param>
    public static void Open(string message, Func<System.Threading.Tasks.Task> again, Action next)
    {
        (text, restart, begin) = (message, again, next);
        Scenes.Load(SceneName);
    }

    /// <param name="detail">The error message of the system, for troubles that have no text of their own.</param>
    public static string Describe(StorageTrouble trouble, string detail) =>
        Localization.GetMessageFormat($"StartTrouble.{trouble}", App.saveFolder, detail);

    protected override void WhenStarted() => button.Tap = _ => StartCoroutine(TryAgain());

    private IEnumerator TryAgain()
    {
        button.IsEnabled = false;
        for (var restarting = restart(); !restarting.IsCompleted;)
            yield return null;
        begin();
    }

    [Scene(SceneName)]
    private static void Build()
    {
        var root = new GameObject("StartTroubleScreen");
        var background = ScreenPicture.AddTitle(root.transform);
        var column = Kit.Group(root.transform, "column", ScreenPicture.Column, z: 40);
        background.Pin(column);
        Kit.Panel(column, 0, -160, Width, Height);
        Kit.Label(column, text, 0, -116, TextLook.Paper, 22, wrapWidth: Width - 50);
        root.AddComponent<StartTroubleScreen>(it =>
            it.button = Kit.Button(column, Localization.GetMessage("UpdateGameScreen.Again"), 0, -270, 240, 62, ButtonLook.Main));
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => Enum.GetNames<StorageTrouble>().Select(trouble => "StartTrouble." + trouble);

    [Example("start-trouble")]
    private static void ShowLongest()
    {
        text = Enum.GetValues<StorageTrouble>().Select(trouble => Describe(trouble, "disk I/O error")).MaxBy(described => described.Length)!;
        Build();
    }
}

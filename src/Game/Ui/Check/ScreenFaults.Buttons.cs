namespace Hexbanner;

internal sealed partial class ScreenFaults
{
    /// <summary>Closer buttons seem to touch, because of their outlines. Those in a list scroll past the others.</summary>
    private const float SmallestButtonGap = 9;

    /// <summary>The share of the clicks on a button that may reach something else: at its edges, nobody notices.</summary>
    private const float MaxLost = 0.08f;

    /// <summary>The number of clicks in each row and column of a button.</summary>
    private const int ClicksAcross = 12;

    private IEnumerable<string> FindTouchingButtons()
    {
        var faces = buttons.OfType<TextButton>().Select(button => (button, area: button.transform.AreaInWorld(button.TouchArea).Upright())).ToList();
        return from first in faces
               from second in faces.SkipWhile(face => face.button != first.button).Skip(1)
               where first.button.GetComponentInParent<RectMask>() == second.button.GetComponentInParent<RectMask>()
                   && Distance(first.area, second.area) < SmallestButtonGap
               select $"{NameOf(first.button)} touches {NameOf(second.button)}";
    }

    private static float Distance(Rect first, Rect second) => Math.Max(
        Math.Max(first.xMin, second.xMin) - Math.Min(first.xMax, second.xMax),
        Math.Max(first.yMin, second.yMin) - Math.Min(first.yMax, second.yMax));

    private IEnumerable<string> FindButtonFaults()
    {
        foreach (var button in buttons)
        {
            var name = NameOf(button);
            var area = button.transform.AreaInWorld(button.TouchArea).Upright();
            if (button is QvSpriteButton sprite && (sprite.visual.currentAnimation is null || !sprite.visual.HasSprite(sprite.NormalState)))
            {
                yield return $"{name} has no picture {sprite.NormalState}";
                continue;
            }
            if (button is TextButton blank && blank.content.gameObject.GetComponentInChildren<QvSprite>() is null
                && !texts.Exists(text => area.Contains(Flat(text.bounds).center)))
                yield return $"{name} has neither text nor icon";
            if (IsCut(button, area))
                yield return $"{name} is cut off";
            if (!button.isActive)
                continue;
            if (!DoesSomething(button))
                yield return $"{name} does nothing";
            if (button is QvSpriteButton { NormalState: "button_hint" } && !hints.Exists(known => known.Knows(button)))
                yield return $"{name} has no tooltip";
            if (FaceOf(button) is { } face && map.ShareUnder(face, MayCover, out var above) > MaxCovered)
                yield return $"{name} lies under {above!.gameObject.path}";
            if (LosesClicks(button))
                yield return $"{name} loses clicks to another touch area";

            bool MayCover(Renderer by) => !IsWithin(by, button) && by.gameObject.layer == button.gameObject.layer;
        }
    }

    /// <summary>Whether another touch area receives clicks on a visible part of the button.</summary>
    private bool LosesClicks(QvButtonBase button)
    {
        if (FaceOf(button) is not { } face || QvGraphicsCore.FindCameraFor(button.gameObject) is not { } camera)
            return false;
        var (from, to) = (camera.WorldToScreen(face.bounds.min), camera.WorldToScreen(face.bounds.max));
        var (size, lost) = (0, 0);
        for (var i = 0; i < ClicksAcross * ClicksAcross; i++)
        {
            var pixel = from + (to - from) * new Vector2(i % ClicksAcross + 0.5f, i / ClicksAcross + 0.5f) / ClicksAcross;
            if (map.FindAt(pixel) is not { } shown || !IsWithin(shown, button))
                continue;
            size++;
            if (QvInputManager.current.GetLayer(pixel) != button.TouchLayer)
                lost++;
        }
        return lost > MaxLost * size;
    }

    /// <summary>What can be seen counts: the area that reacts to clicks may be larger.</summary>
    private bool IsCut(QvButtonBase button, Rect area)
    {
        if (FaceOf(button) is not { } face)
            return IsOutside(button, area.center);
        // Most entries of a list are only seen after it was scrolled.
        return button.GetComponentInParent<RectMask>() is null
            ? button.gameObject.layer == 0 && map.ShareCutOff(face) > MaxCut
            : IsOutside(button, AreaOf(((QvSpriteButton)button).visual), Stretches(((QvSpriteButton)button).visual) ? 0 : Tolerance);
    }

    /// <summary>The buttons of a battle are read in the player's turn, and the examples of the kit only show how buttons look.</summary>
    private static bool DoesSomething(QvButtonBase button) => button.Tap is not null || button.SendMessageOnTap || button.isPolled
        || button.GetComponentInParent<BattleSceneUI>() != null || button.GetComponentInParent<PopupBase>() == null && BattleScene.current == null
        && GameScreen.current == null;

    private static string NameOf(QvButtonBase button) =>
        button.GetComponentInChildren<TextMesh>() is { text: not "" } label
            ? $"the button \"{label.text}\" ({button.gameObject.path})"
            : $"the button {button.gameObject.path}";
}

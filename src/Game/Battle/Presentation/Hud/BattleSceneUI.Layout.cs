namespace Hexbanner;

// The positions of the buttons, which are updated when the window is resized during a battle.
public sealed partial class BattleSceneUI
{
    private const float WideAspect = 1.8f;

    /// <summary>Below this aspect ratio, the opponent's name takes the room of the clock.</summary>
    private const float NarrowAspect = 1.5f;

    private const float ClockOnNarrowScreen = -48;

    private bool _isWide;

    /// <summary>The original positions of everything that moves on wide screens.</summary>
    private (Transform part, Transform? parent, Vector3 place)[]? _narrowPlaces;

    protected override void LateInFrame()
    {
        if (!_configured)
            return;
        FollowScreen();
        PlaceClock();
    }

    private void PlaceClock()
    {
        var isShown = _battleScene.battleSceneTimer is { isShown: true };
        // Otherwise its tooltip would keep taps from the field behind it.
        clockLayer.IsEnabled = isShown;
        if (!isShown || _battleScene.uiCamera == null)
            return;
        var clock = _battleScene.battleSceneTimer!;
        var x = _battleScene.uiCamera.aspect >= NarrowAspect ? 0 : isAllyShown ? -ClockOnNarrowScreen : ClockOnNarrowScreen;
        if (clock.transform.localPosition.X == x)
            return;
        MoveX(clock, x);
        MoveX(clockArea, x);
    }

    private void FollowScreen()
    {
        var isWide = _battleScene.uiCamera != null && _battleScene.uiCamera.aspect >= WideAspect;
        if (isWide == _isWide)
            return;
        _isWide = isWide;
        if (isWide)
            ConfigureWide();
        else
            ConfigureNarrow();
        MoveDuelPanel();
    }

    /// <summary>On wide screens some buttons move from the upper corners to a column on the right.</summary>
    private void ConfigureWide()
    {
        QvButtonBase[] column = [eyeButton, exitButton, speedButton, aiBattleButton];
        _narrowPlaces ??=
        [
            .. column.Select(button => button.transform).Concat([clip1, clip2, clip3])
                .Select(part => (part, part.parent, part.localPosition)),
        ];
        for (var i = 0; i < column.Length; i++)
        {
            column[i].transform.SetParent(middleRightButtons.transform, false);
            column[i].transform.localPosition = new Vector3(0, 117 - 78 * i, -1);
        }
        TurnClip(clip1, -40);
        TurnClip(clip2, 40);
        TurnClip(clip3, 40);
        clipHide.opacity = 0;
    }

    private static void TurnClip(Transform clip, float y) =>
        (clip.localPosition, clip.localAngle) = (new Vector3(0, y, 0.9f), 90);

    private void ConfigureNarrow()
    {
        foreach (var (part, parent, place) in _narrowPlaces!)
        {
            part.SetParent(parent, false);
            part.localPosition = place;
            part.localAngle = 0;
        }
        clipHide.opacity = 1;
    }
}

namespace Hexbanner;

/// <summary>A faction's hero and two of its creatures. The hero waves while the mouse is over the faction's button.</summary>
public sealed class FactionFigures : Component
{
    public CreatureFaction faction;
    public string[] kinds;
    public ClipController hero;
    public ClipController[] followers;
    public QvSpriteButton button;

    private Skin _skin;
    private bool _wasWanted;

    protected override void WhenStarted()
    {
        _skin = Skin.Find(Skin.BattleKey, faction + "Common")!;
        hero.stopped += _ => Play(_skin.idleAnimation!, ClipLoopMode.Loop);
        Play(_skin.idleAnimation!, ClipLoopMode.Loop);
        for (var i = 0; i < followers.Length; i++)
            Kit.PlayClip(followers[i], CreatureSwf.FindClipAsset(kinds[i], "e_unit_idle"));
        // Different speeds, so that the animations aren't synchronous.
        foreach (var figure in followers.Append(hero))
            figure.rateScale = GlobalRandom.Range(0.8f, 1.15f);
    }

    protected override void EachFrame()
    {
        var isWanted = button.state is QvButtonState.Hover or QvButtonState.Pressed;
        if (isWanted && !_wasWanted && hero.loopMode == ClipLoopMode.Loop)
            Play(_skin.castSpellAnimation!, ClipLoopMode.Once);
        _wasWanted = isWanted;
    }

    private void Play(ClipAsset clip, ClipLoopMode mode) => Kit.PlayClip(hero, new ClipAssetInfo(clip.name, clip, mode));
}

/*
 * Gives a side its hero, skin and sprites. The hero's setup is virtual, and the setup of its runes
 * does nothing unless a derived side overrides it.
 */
namespace Hexbanner;

public partial class BattlePlayerBase
{
    public string skinId = "";
    public string lastTakenMessage = "";
    protected BattleHero? _hero;

    public virtual BattleHero? InitializeHero(BattleHeroSpot? spot) => throw new NotImplementedException();
    public virtual void InitializeHeroRunes(bool configure, QvTextMesh? runesLabel, BattleHero? hero) { }
    public void CastSpellAnimation() => throw new NotImplementedException();
    public QvSpriteBundle? GetSpriteBundle(string? baseName) => throw new NotImplementedException();
}

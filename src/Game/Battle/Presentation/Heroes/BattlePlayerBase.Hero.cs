/*
 * Gives a side of the battle its hero figure and answers what depends on his skin. InitializeHero
 * settles skinId and keeps the new figure in _hero. CastSpellAnimation does nothing while _hero is
 * null, and GetSpriteBundle falls back to the player's faction when no skin is found for skinId.
 */
namespace Hexbanner;

public partial class BattlePlayerBase
{
    public string skinId = "";
    public string lastTakenMessage = "";
    protected BattleHero? _hero;

    /// <summary>Places the hero's figure, if the side has a hero and the arena a place for him.</summary>
    public virtual BattleHero? InitializeHero(BattleHeroSpot? spot)
    {
        // A skinId set before the call wins; the player's own is the fallback.
        if (skinId == "")
            skinId = player?.skinId ?? "";
        if (spot == null)
            return null;
        if (skinId == "")
        {
            // Without a skin, the whole spot is switched off, and _hero keeps its old value.
            spot.gameObject.SetActive(false);
            return null;
        }
        lastTakenMessage = "";
        var isLower = location is PlayerLocation.LeftBottom or PlayerLocation.RightBottom;
        var figure = new GameObject("BattleHero");
        Utilities.AttachTo(figure.transform, spot.transform, new Vector3(0, 0, isLower ? -65 : -10));
        // The negative x scale mirrors the figure for the sides on the right.
        if (location is PlayerLocation.Right or PlayerLocation.RightBottom)
            figure.transform.localScale = new Vector3(-1, 1, 1);
        return _hero = figure.AddComponent<BattleHero>(made =>
        {
            made.skinClassName = skinId;
            made.rareDelta = 0.25f;
            made.rareInterval = 4.5f;
        });
    }

    public virtual void InitializeHeroRunes(bool configure, QvTextMesh? runesLabel, BattleHero? hero) { }

    public void CastSpellAnimation(Spell? spell = null)
    {
        if (_hero == null)
            return;
        _hero.SetUsingSpellAnimation();
        if (spell != null)
            SpellVisuals.ShowCasting(spell, _hero.transform.position);
    }

    /// <summary>The variant of a sprite bundle for the faction whose hero stands on the field.</summary>
    public QvSpriteBundle? GetSpriteBundle(string? baseName) =>
        string.IsNullOrEmpty(baseName)
            ? null
            : QvSpriteBundle.Load($"{baseName}-{SkinMetadata.Find(skinId)?.faction ?? player?.faction ?? CreatureFaction.Unknown}");
}

/*
 * Offers slices of spells and skins for heroes. LoadData finds the spell or skin by its id and
 * rejects the offer when there is none, so the other members rely on it having succeeded. Give
 * then changes the player: a spell grows by one slice, and a skin brings its faction along.
 */
namespace Hexbanner;

/// <summary>One slice of a spell.</summary>
[GoodType("spell")]
public sealed class ComplexBundleSpell : LocalGood
{
    private Spell _spell;

    public override string id => _spell.name;
    public override string title => _spell.title;

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _spell = Spell.Find(itemData.String("id"))!;
        return _spell != null;
    }

    public override void WriteData(JObject itemData) => itemData["id"] = id;

    public override void SetIcon(QvSprite sprite, ClipController clip) => sprite.ChangeBundle(_spell.iconSpriteBundle, _spell.iconSprite);

    protected override string description => _spell.GetDescription(0, Player.current.level);

    /// <summary>
    /// The popup gets the same picture and description as the good itself. The required level it
    /// states is fixed at 1, not taken from the spell.
    /// </summary>
    protected override void ShowHint() => CommonUI.current.MakeSpellInfoPopup(
        title, description, _spell.iconSpriteBundle, _spell.iconSprite,
        Localization.GetMessageFormat("Hero.LevelRequired", 1), _spell.runeCost, "");

    protected override bool Give(Player player)
    {
        // A spell that the player has already gets the slice added to its entry. Otherwise a new
        // entry is created that starts with this one slice.
        if (player.GetAvailableSpellNew(id) is { } owned)
            owned.UpdateSlice(1, SpellSource.Local);
        else
            player.AddSpellNew(id, 1, SpellSource.Local);
        return true;
    }

    public override JObject Log => new() { ["id"] = id, ["slice"] = 1 };
}

/// <summary>A skin for a hero. A player who lacks the hero gets him as well.</summary>
[GoodType("skin")]
public sealed class ComplexBundleSkin : LocalGood
{
    private SkinMetadata _skin;

    public override string id => _skin.className;
    public override string title => Localization.GetMessage("ComplexBundleSkin.Skin");
    /// <summary>
    /// A skin can be owned only once, so the good becomes unavailable as soon as the player has it.
    /// </summary>
    public override bool isAvailableBuy => !Player.current.HasSkin(_skin);
    public override string unavailableText => Localization.GetMessage("ComplexBundleSkin.Bought");

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _skin = SkinMetadata.Find(itemData.String("id"))!;
        return _skin != null;
    }

    public override void WriteData(JObject itemData) => itemData["id"] = id;

    /// <summary>
    /// Borrows the drawing of a skin found in a chest, which also gets the clip, so both places
    /// show a skin alike.
    /// </summary>
    public override void SetIcon(QvSprite sprite, ClipController clip) => new ChestResultSkin(id).ConfigureSprite(sprite, clip);

    /// <summary>
    /// The skin's own cost, whichever currency is asked for.
    /// </summary>
    public override GameCost? GetPreferredCost(GameCurrency currency) => _skin.cost;

    protected override string description => Localization.GetMessageFormat(
        "ComplexBundleSkin.HeroSkin", Tables.GetFaction(_skin.faction).GetTitleNominative());

    protected override bool Give(Player player)
    {
        // The faction goes first, so that the skin's hero is there when the skin is added. The
        // result depends on AddSkin alone.
        player.AddFaction(_skin.faction, true);
        return player.AddSkin(_skin);
    }

    public override JObject Log => new() { ["id"] = id };
}

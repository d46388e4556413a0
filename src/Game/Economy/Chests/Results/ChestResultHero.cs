/*
 * Gives and shows heroes and skins as chest rewards. The base class plays the idle animation of
 * whatever skin the subclass returns from look, so subclasses only choose the skin, the caption
 * and what Apply adds to the player. Names are resolved once, when the reward is created, and
 * isEmpty tells whether that led to something that can be given.
 */
namespace Hexbanner;

/// <summary>A reward that is shown as an animated hero instead of an icon.</summary>
public abstract class ChestResultFigure : ChestResult
{
    /// <summary>
    /// Null leaves the slot without a figure, because the icon is hidden before this is checked.
    /// </summary>
    protected abstract SkinMetadata? look { get; }

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip)
    {
        sprite.gameObject.SetActive(false);
        if (clip == null || look is not { } skin)
            return;
        (clip.transform.parent ?? clip.transform).gameObject.SetActive(true);
        // A skin without an idle animation passes null instead of a clip.
        Kit.PlayClip(clip, Skin.Find(Skin.BattleKey, skin.className)?.idleAnimation is { } idle
            ? new ClipAssetInfo(idle.name, idle, ClipLoopMode.Loop)
            : null);
    }

    public override string GetComment() => Localization.GetMessage("ChestResult.New");
}

/// <summary>The hero of a faction.</summary>
public sealed class ChestResultHero(string? name) : ChestResultFigure
{
    /// <summary>
    /// The name must equal the Id's text exactly, including upper and lower case.
    /// </summary>
    public readonly CreatureFaction faction = Array.Find(Tables.Factions, row => row.Id.ToString() == name).Id;

    public override bool isEmpty => faction == CreatureFaction.Unknown;

    /// <summary>
    /// A faction has several skins; the one marked as default stands for the hero.
    /// </summary>
    protected override SkinMetadata? look => SkinMetadata.FindCreatureFaction(faction).Find(skin => skin.isDefault);

    public override void Apply() => Player.current.AddFaction(faction, true);

    public override JObject GetLog() => new() { ["type"] = "faction", ["id"] = faction.ToString() };

    public override string GetItemClassName() => isEmpty ? "" : faction.ToString();

    public override void ConfigureBottomText(QvTextMesh text) => text.text = Localization.GetMessage("Hero.Hero");
}

/// <summary>A skin for a hero. A player who lacks the hero gets him as well.</summary>
public sealed class ChestResultSkin(string? name) : ChestResultFigure
{
    /// <summary>
    /// Null for a name that isn't found; Apply then changes nothing and the log holds null values.
    /// </summary>
    public readonly SkinMetadata? skin = SkinMetadata.Find(name);

    public override bool isEmpty => skin == null;

    protected override SkinMetadata? look => skin;

    public override void Apply()
    {
        if (skin == null)
            return;
        // The faction goes first, so that the hero is there before his skin is added.
        Player.current.AddFaction(skin.faction, true);
        Player.current.AddSkin(skin);
    }

    public override JObject GetLog() => new()
    {
        ["type"] = "skin",
        ["item"] = new JObject { ["id"] = skin?.className, ["faction"] = skin?.faction.ToString() },
    };

    public override string GetItemClassName() => skin == null ? "" : skin.className;

    public override void ConfigureBottomText(QvTextMesh text) => text.text = Localization.GetMessage("ChestResult.Skin");
}

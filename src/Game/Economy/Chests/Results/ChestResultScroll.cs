/*
 * A chest reward of slices for one spell, with the texts and sprites that its card shows. The
 * order matters: the constructor notes whether the spell is new, Apply then gives the slices and
 * finds out whether the spell was at its highest level, and the display methods read both results.
 * Before Apply has run, isFullStack is false and the card looks like one for an ordinary spell. A
 * null spell makes the reward empty.
 */
namespace Hexbanner;

/// <summary>Slices of a spell.</summary>
public sealed class ChestResultScroll(Spell? spell, int amount) : ChestResult
{
    private static readonly Color compensationColor = Color.Hex("#e3bd4c");

    public readonly Spell? spell = spell;
    public readonly int amount = amount;
    /// <summary>
    /// Fixed when the reward is created, because Apply adds the spell to the player and a later
    /// look would find it there. So create the reward before giving it.
    /// </summary>
    public readonly bool isNew = spell != null && Player.current.GetAvailableSpellNew(spell.name) is null;

    /// <summary>Whether the spell had its highest level already.</summary>
    public bool isFullStack { get; private set; }

    public override bool isEmpty => spell == null;

    /// <summary>
    /// The description is for the level that the player has, or for level 0 if he lacks the spell.
    /// Only a foreign spell gets the extra line with its factions.
    /// </summary>
    public override Hint? hint => spell is null ? null : new Hint(
        spell.title, spell.GetDescription(Player.current.GetAvailableSpellNew(spell.name)?.level ?? 0, Player.current.level))
        .With(isForeign ? Localization.GetMessageFormat("ChestResult.SpellOf", string.Join(
            ", ", Tables.Factions.Where(row => row.HasSpells(spell.name)).Select(row => row.GetTitleNominative()))) : null);

    /// <summary>The player's current hero can't cast the spell.</summary>
    private bool isForeign => spell != null && Player.current.currentFaction is { } hero
        && !Tables.GetFaction(hero.faction).HasSpells(spell.name);

    public override bool isAvailable => Player.current.level > 4;

    /// <summary>A new spell always gets one slice.</summary>
    public override void Apply()
    {
        if (spell == null)
            return;
        if (Player.current.GetAvailableSpellNew(spell.name) is not { } owned)
        {
            Player.current.AddSpellNew(spell.name, 1, SpellSource.Local);
            return;
        }
        // Read before the slices are added, so it tells the level that the player had without this
        // reward. Once true, it stays true.
        isFullStack |= owned.level == spell.maxLevel;
        owned.UpdateSlice(amount, SpellSource.Local);
    }

    /// <summary>The gold shown for slices of a spell with the highest level. It is only shown, not given.</summary>
    public int Compensation() => spell == null ? 0 : spell.tier switch { 1 => 1000, 2 => 2000, 3 => 5000, _ => 500 };

    public override JObject GetLog() => new()
    {
        ["type"] = "scroll",
        ["isNew"] = isNew,
        ["spell"] = new JObject { ["id"] = spell?.name, ["count"] = amount },
    };

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip)
    {
        if (spell != null)
            Show(sprite, spell.iconSpriteBundle, spell.iconSprite, 45);
    }

    public override string GetComment() =>
        isNew ? Localization.GetMessage("ChestResult.New")
        : isFullStack ? Localization.GetMessageFormat("ChestResult.Max", CommonUI.current.positiveColor.ToHex())
        : "+" + amount;

    public override void ConfigureBottomText(QvTextMesh text)
    {
        if (spell == null)
            return;
        if (isFullStack)
        {
            text.text = Utilities.Paint(compensationColor, "+" + Compensation());
            // The shift is relative to the current position, so a second call on the same text
            // would move it again.
            text.transform.localPosition -= new Vector3(18, 0, 0);
            return;
        }
        var ui = CommonUI.current;
        var color = spell.tier switch { 3 => ui.eliteColor, 2 => ui.rareColor, _ => ui.whiteColor };
        // Tiers out of range use the nearest text, for example tier 0 that of tier 1 and tier 5
        // that of tier 3.
        text.text = Utilities.Paint(color, Localization.GetMessage("ChestResultScroll.Tier" + Math.Clamp(spell.tier, 1, 3)));
    }

    public override void ConfigureBottomSprite(QvSprite sprite)
    {
        if (isFullStack)
            sprite.ChangeBundle(CommonUI.current.commonUIBundle, "coin");
    }

    public override void SetHelpMessage(QvTextMesh text, bool forceEmpty) =>
        text.text = isForeign && !forceEmpty ? Localization.GetMessage("ChestResult.AnotherHero") : "";
}

/*
 * Groups offers by their ids under one icon, headline and popup. ReadRequest and ReadJson both let
 * the base class read first and then take the ids with ReadChildren, while ReadData handles the
 * remaining keys. The parts are separate offers: a ComplexItemOffer finds its bundle by parentId
 * among the active offers and takes its remaining time from there.
 */
namespace Hexbanner;

/// <summary>Several offers in one popup. Each part is a <see cref="ComplexItemOffer"/>.</summary>
[OfferType("complexBundle")]
public sealed class ComplexBundleOffer : TimeOffer
{
    public const string DisplayHoliday = "holiday";

    /// <summary>
    /// The rest of display after this prefix is read as the name of a CreatureFaction, in upper or
    /// lower case.
    /// </summary>
    private const string Week = "week_";

    /// <summary>Whether the player can buy all parts, instead of choosing one.</summary>
    public bool isMultiple;

    public string? icon;
    public string? display;

    /// <summary>The ids of the parts, in the order in which they are shown.</summary>
    public int[] itemsId = [];

    /// <summary>The faction of a faction week, or Unknown.</summary>
    public CreatureFaction weekOf => display?.StartsWith(Week, StringComparison.Ordinal) == true
        && Enum.TryParse<CreatureFaction>(display.AsSpan(Week.Length), ignoreCase: true, out var faction) ? faction : CreatureFaction.Unknown;

    /// <summary>
    /// The first match wins, so a holiday display beats a "salesman_east" icon. A week with an
    /// unreadable faction counts as no week and goes on to the icon.
    /// </summary>
    public override string headline => weekOf != CreatureFaction.Unknown
        ? Localization.GetMessageFormat("ComplexBundleOfferPopup.FeatureWeek", Tables.GetFaction(weekOf).GetTitleGenitive())
        : display == DisplayHoliday ? Localization.GetMessage("BundleOfferPopup.Congratulation")
        : icon?.StartsWith("salesman_east", StringComparison.Ordinal) == true ? Localization.GetMessage("ComplexBundleOfferPopup.TraderTitle")
        : base.headline;

    public override bool ReadRequest(OfferInfoCache info, JObject? request) =>
        base.ReadRequest(info, request) && ReadChildren(request);

    public override bool ReadJson(JObject obj, DateTime baseTimestampUtc) =>
        base.ReadJson(obj, baseTimestampUtc) && ReadChildren(obj);

    protected override bool ReadData(JObject? data)
    {
        isMultiple = data.Bool("isMultiple");
        icon = data.String("icon");
        display = data.String("display");
        return base.ReadData(data);
    }

    /// <summary>
    /// The ids lie in the outer object beside the data, so ReadData can't take them. A bundle
    /// without ids has nothing to show and is refused.
    /// </summary>
    private bool ReadChildren(JObject? source)
    {
        itemsId = [.. (source.Array("children") ?? []).Select(id => id.Int())];
        return itemsId.Length > 0;
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        obj["isMultiple"] = isMultiple;
        obj["icon"] = icon;
        if (!string.IsNullOrEmpty(display))
            obj["display"] = display;
        // Written in the order of itemsId, so that ReadJson restores the order of display.
        obj["children"] = itemsId.Select(id => (JValue)id).ToJArray();
    }

    public override OfferBarSlot CreateSlot() => OfferBarSlot.Create(icon);

    public override void Present()
    {
        base.Present();
        Popup.Spawn(Popup.Prototype<ComplexBundleOfferPopup>()).Configure(this);
    }
}

namespace Hexbanner;

/// <summary>A good that the client has chosen for an offer, where the server leaves the choice open.</summary>
/// <param name="kind">The kind of good. An offer has one choice for each.</param>
public sealed record OfferChoice(int offerId, int parentId, string kind, string name, int amount = 1);

// An offer has to show, sell and deliver the same good, also after a new level or a restart, so the choices are saved. Goods that
// were paid for can arrive long after their offer has ended.
public sealed partial class Offers
{
    private const int MaxChoices = 64;

    /// <summary>Oldest first.</summary>
    private readonly List<OfferChoice> _choices = [];

    public OfferChoice? FindChoice(int offerId, string kind) =>
        offerId < 1 ? null : _choices.Find(choice => choice.offerId == offerId && choice.kind == kind);

    /// <summary>The names of the goods that the other parts of the bundle sell, so that no two sell the same one.</summary>
    public List<string> GetBannedItems(int parentOfferId, int offerId) => parentOfferId < 1
        ? []
        : [.. _choices.Where(choice => choice.parentId == parentOfferId && choice.offerId != offerId).Select(choice => choice.name)];

    public void StoreChoice(OfferChoice choice)
    {
        if (choice.offerId < 1 || _choices.Contains(choice))
            return;
        _choices.RemoveAll(known => known.offerId == choice.offerId && known.kind == choice.kind);
        _choices.Add(choice);
        if (_choices.Count > MaxChoices)
            _choices.RemoveAt(0);
        _player.Save(false);
    }

    private void ReadChoices(JArray? saved)
    {
        _choices.Clear();
        foreach (var choice in saved ?? [])
            _choices.Add(new(
                choice.Int("offer"), choice.Int("parent", -1), choice.String("kind") ?? "", choice.String("name") ?? "",
                choice.Int("amount", 1)));
    }

    private void WriteChoices(JObject value)
    {
        if (_choices.Count > 0)
            value["choices"] = _choices.Select(choice => (JValue)new JObject
            {
                ["offer"] = choice.offerId,
                ["parent"] = choice.parentId,
                ["kind"] = choice.kind,
                ["name"] = choice.name,
                ["amount"] = choice.amount,
            }).ToJArray();
    }
}

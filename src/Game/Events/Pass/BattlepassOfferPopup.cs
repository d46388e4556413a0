namespace Hexbanner;

/// <summary>Sells the premium pass for money, in the seasons in which diamonds don't buy it.</summary>
public sealed class BattlepassOfferPopup : HiddenOfferPopup
{
    public PremiumRewards rewards;

    /// <summary>Premium rewards [kind, amount] of levels that the player has reached, and of those that he can still reach.</summary>
    public JArray? availableData, potentialData;

    protected override string tag => "battlepass";

    [Template("Popups/BattlepassOfferPopup")]
    private static BattlepassOfferPopup Template() => Kit.Popup<BattlepassOfferPopup>((it, at) =>
    {
        var window = Kit.Window(at, "Battlepass.PremiumWindow", WindowStyle.Night, width: 900);
        it._closeButton = window.close;
        it.rewards = PremiumRewards.Add(window.content);
        it._buyButton = Kit.Button(window.actions, "BundleOfferPopup.Unavailable", ButtonLook.Main);
    });

    /// <summary>In seconds of <see cref="Time.real"/>.</summary>
    public double seasonEnd;

    protected override void OnConfigure()
    {
        if (rewards.Show(availableData, potentialData, seasonEnd))
            base.OnConfigure();
        else
            ReportError("onAvailableDataResolve");
    }

    [Example("battle-pass-offer")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<BattlepassOfferPopup>());
        SampleProducts.Give(popup);
        (popup.availableData, popup.potentialData) = PremiumRewards.Sample();
        popup.seasonEnd = Time.real + 20 * 24 * 3600;
        popup.offerData = new JObject { ["id"] = 904, ["type"] = "battlepass", ["product"] = "pass_premium" };
    }
}

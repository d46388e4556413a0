/*
 * Lets the player buy points for the battle pass with diamonds. The opener spawns the popup and
 * then fills its public fields, which OnConfigure reads to show the current state and either
 * report bad data or build the row of stars and the packs. A tap on a pack's price goes through
 * Buy, which places an exchange order with a question. On delivery, Finish tells the opener
 * through action and closes the popup.
 */
namespace Hexbanner;

/// <summary>Sells packs of points for the battle pass.</summary>
public sealed class BattlepassExtraPointsPopup : Popup
{
    /// <summary>
    /// Four cells of 200 with three gaps of 16 take 848 of the window's width of 940.
    /// </summary>
    private const int MaxPacks = 4;
    private const int Limits = 6;

    public QvButtonBase _closeButton;
    public QvTextMesh _labelCurrentPoints;
    public QvTextMesh _labelNextPoints;
    public Transform _availableSlots;
    public Transform _transformSlotPoints;

    /// <summary>The packs for sale: [points, price in diamonds].</summary>
    public JArray? data;

    /// <summary>Six numbers of points for five stars, each with a bar to the next number unless they are equal.</summary>
    public JArray? limitData;

    /// <summary>Points that are missing to the next level.</summary>
    public int nextPoints;
    public int currentPoints;

    /// <summary>Called after a purchase.</summary>
    public Action? action;

    [Template("Popups/BattlepassExtraPointsPopup")]
    private static BattlepassExtraPointsPopup Template() => Kit.Popup<BattlepassExtraPointsPopup>((it, at) =>
    {
        var window = Kit.Window(at, "Battlepass.ExtraWindow", WindowStyle.Night, width: 940);
        it._closeButton = window.close;
        it._labelCurrentPoints = Kit.Text(window.content, "", TextLook.Night);
        it._labelNextPoints = Kit.Text(window.content, "", TextLook.Night);
        Kit.Text(window.content, "Battlepass.Marks", TextLook.Night, 20);
        it._transformSlotPoints = Kit.Row(window.content, gap: 16);
        it._availableSlots = Kit.Row(window.content, gap: 16);
    });

    [Example("battle-pass-points")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<BattlepassExtraPointsPopup>());
        popup.data = (JArray)JValue.FromJson("[[8, 40], [16, 75], [40, 180], [80, 340]]")!;
        popup.limitData = (JArray)JValue.FromJson("[40, 90, 140, 190, 240, 240]")!;
        popup.nextPoints = 5;
        popup.currentPoints = 99;
    }

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _labelCurrentPoints.text = Localization.GetMessageFormat("Battlepass.CurrentPoints", currentPoints);
        _labelNextPoints.text = Localization.GetMessageFormat("Battlepass.NextPoints", nextPoints);
        // No packs means nothing to sell, so that is an error. Limits are optional: null or a
        // count other than six only leaves out the stars, but six with a negative entry, which is
        // also the fallback given to Int, stop the packs, too.
        if (data is not { Count: > 0 })
            ReportError("onExtraPointsDataResolve");
        else if (limitData is { Count: Limits } && limitData.Any(limit => limit.Int(-1) < 0))
            ReportError("onExtraPointsLimitDataResolve");
        else
            ShowPacks(data);
    }

    private void ShowPacks(JArray offered)
    {
        // The last number only serves as the end of the fifth star's bar. With 40, 90, 140, 190,
        // 240, 240 and 99 points, the stars at 40 and 90 are full, the bar after 90 gets 9 / 50 =
        // 0.18, and the fifth star has no bar because 240 equals 240.
        if (limitData is { Count: Limits })
            for (var i = 0; i < Limits - 1; i++)
                BattlepassSlotPoints.Build(
                    _transformSlotPoints, limitData[i].Int(), limitData[i + 1].Int(), currentPoints, TextLook.Night);
        // A pack that isn't a pair is skipped, but the others keep their index, on which their
        // picture depends.
        for (var i = 0; i < Math.Min(offered.Count, MaxPacks); i++)
            if (offered[i] is JArray { Count: 2 } pack)
                AddPack(i, pack[0].Int(), new GameCost(GameCurrency.Diamonds, pack[1].Int()));
    }

    private void AddPack(int place, int amount, GameCost cost)
    {
        var at = Kit.Cell(_availableSlots, 200, 250);
        Kit.Inset(at, 0, 0, 200, 250, night: true);
        // The place picks the sprite, from points1 to points4, and its size: 70, 84, 98, 112.
        Kit.Sprite(at, "points" + (place + 1), 0, 54, 70 + 14 * place, "Shop");
        Kit.Label(at, "+" + amount, 0, -28, TextLook.NightTitle, 32);
        var button = Kit.PriceButton(at, "").At(0, -84);
        button.Set(cost);
        button.Tap = _ => Buy(amount, cost);
    }

    private void Buy(int amount, GameCost cost) => ExchangeOrder.Place(
        new BattlepassExtraPointsOperation(ExchangeOperation.GetTimestamp(), cost, amount), whenDelivered: Finish,
        question: Localization.GetMessageFormat(
            "MultiplyItemCraftPopup.ItemsCraftBuyRes", Localization.GetMessage("Battlepass.TitleExtra"), amount, cost));

    private void Finish()
    {
        // The battle pass popup sets this to its Reload, so its track, points and packs are
        // requested again.
        action?.Invoke();
        Close();
    }
}

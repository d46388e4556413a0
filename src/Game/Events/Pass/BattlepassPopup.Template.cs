/*
 * Builds the battle pass window and fills it with sample seasons for the examples. The template
 * creates the controls that OnConfigure and ConfigureMainSlots later use. The examples put a
 * parsed sample into _data before the popup is configured, which makes it skip the request to the
 * server.
 */
namespace Hexbanner;

public sealed partial class BattlepassPopup
{
    [Template("Popups/BattlepassPopup")]
    private static BattlepassPopup Template() => Kit.Popup<BattlepassPopup>((it, at) =>
    {
        var window = Kit.Window(at, "Battlepass.Title", WindowStyle.Night, width: 980);
        it.closeButton = window.close;
        var head = Kit.Row(window.content, gap: 36);
        it._textTimer = Kit.Countdown(head, TextLook.Night, explanation: "Countdown.Voyage");
        var points = Kit.Row(head, gap: 8);
        Kit.Icon(points, "star_full", 40);
        it.pointsLabel = Kit.Text(points, "", TextLook.NightTitle, 32);
        it.pointsButton = Kit.Button(head, "Battlepass.TitleExtra", ButtonLook.Go);
        it.hintButton = Kit.Button(head, "Battlepass.HowItWorks", ButtonLook.Info);
        var titles = Kit.Row(window.content, gap: 0);
        // The empty key is the untitled column of the points. The widths are those of the cells in
        // BattlepassSlot, so each title stands above its column: free left, premium right.
        foreach (var key in (string[])["BattlepassSlot.DefaultAccess", "", "BattlepassSlot.PremiumAccess"])
            Kit.Label(Kit.Cell(titles, key == "" ? BattlepassSlotPoints.Width : BattlepassSlot.CellWidth, 30),
                key == "" ? "" : Localization.GetMessage(key), 0, 0, TextLook.NightTitle, 24);
        it._scrollMain = Kit.List(window.content, BattlepassSlot.Width + 30, BattlepassSlot.ListHeight);
    });

    [Example("battle-pass")]
    private static void Show() => Show(currentPoints: 28, isPremium: false);

    [Example("battle-pass-premium")]
    private static void ShowPremium() => Show(currentPoints: 100, isPremium: true);

    /// <summary>Shows a sample track without a server.</summary>
    private static void Show(int currentPoints, bool isPremium)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        var main = new JArray();
        // Gives 30 levels, from 8 to 240 points. The premium kinds run through 1 to 9, the free
        // ones through 1 to 3.
        for (var points = 8; points <= 240; points += 8)
            main.Add(new JArray { points, Reward(points / 8 % 9 + 1, true), Reward(points / 16 % 3 + 1, false) });
        var popup = Spawn(Prototype<BattlepassPopup>());
        popup.secondsLeft = 1_000_000;
        // The sample must pass the checks in Read, such as a diamond price above 0; otherwise
        // _data stays null and the popup loads from the server.
        popup._data = BattlepassData.Read(new JObject
        {
            ["data"] = new JObject
            {
                ["main"] = main,
                ["currentPoints"] = currentPoints,
                ["currentLimit"] = 120,
                ["totalLimit"] = 420,
                ["scrollIndex"] = currentPoints / 8,
            },
            ["diamondsPremiumCost"] = 400,
        });

        JArray Reward(int kind, bool premium)
        {
            // Both rewards are made before their row is added, so Count + 1 is the number of the
            // level being built.
            var points = (main.Count + 1) * 8;
            // With 28 points and no premium pass, the free reward of level 8 is accepted (8 < 12),
            // those of 16 and 24 are available, and 32 is locked. The premium rewards up to 24 are
            // offered for purchase.
            var status = points > currentPoints ? BattlepassSlotStatus.Locked
                : points < currentPoints - 16 && (!premium || isPremium) ? BattlepassSlotStatus.Accepted
                : premium && !isPremium ? BattlepassSlotStatus.AvailableBuy : BattlepassSlotStatus.Available;
            return new() { kind, kind == 1 ? 2500 : kind == 2 ? 30 : 3, (int)status };
        }
    }
}

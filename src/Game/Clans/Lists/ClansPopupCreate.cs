/*
 * Turns a typed clan name into a founding request. A tap on the button and a submit in the field
 * both reach OnTapCreateButton, which checks the name and asks for confirmation; a yes leads to
 * Pay, which goes on to its local Begin directly or by way of the gold shop. While ClanFounding
 * works, _locking keeps a second attempt out. The picture component at the end takes no part in
 * this.
 */
using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Asks for the name of a new clan, which costs 10,000 gold.</summary>
public sealed partial class ClansPopupCreate : Popup
{
    public QvSpriteButton closeButton;
    public PriceButton createButton;
    public InputField nameClan;

    private bool _locking;

    private static Player player => Player.current;

    [Template("Popups/ClansPopupCreate")]
    private static ClansPopupCreate Template() => Kit.Popup<ClansPopupCreate>((it, at) =>
    {
        var window = Kit.Window(at, "ClansPopupCreate.Title", WindowStyle.Paper, width: 620);
        it.closeButton = window.close;
        var view = Kit.Cell(window.content, 520, 220);
        Kit.Landscape(view, 520, 220).gameObject.AddComponent<ClanCreateView>();
        Kit.Text(window.content, "ClansPopupCreate.Question", TextLook.Paper, 22, wrapWidth: 500);
        it.nameClan = Kit.TextField(
            Kit.Cell(window.content, 420, 50), "", 0, 0, width: 420, maxLength: 20, Localization.GetMessage("ClansPopupCreate.Name"));
        it.createButton = Kit.PriceButton(window.actions, "ClansPopupCreate.Create", ButtonLook.Main);
    });

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        createButton.Set(new GameCost(GameCurrency.Gold, ClanFounding.Price));
        createButton.Tap = _ => OnTapCreateButton();
        nameClan.onSubmit = OnTapCreateButton;
    }

    protected override void OnAppear() => nameClan.ActivateInputField();

    private void OnTapCreateButton()
    {
        if (_locking)
            return;
        // The trimmed name is what gets measured, confirmed and sent, so editing the field during
        // the prompt doesn't change it.
        var name = nameClan.text.Trim();
        var shortest = GameConfig.minClanNameLength;
        var longest = GameConfig.maxClanNameLength;
        if (name == "")
            ClanRequests.Alert("ClansPopupCreate.EnterClanName");
        else if (!NamePattern().IsMatch(name) || !name.Length.IsWithin(shortest, longest))
            AlertPopup.Create(Localization.GetMessageFormat("ClansPopupCreate.NameValidation", shortest, longest));
        else
            PromptPopup.Ask(Localization.GetMessageFormat(
                "ClansPopupCreate.ReallyCreateClan", name, new GameCost(GameCurrency.Gold, ClanFounding.Price)), () => Pay(name));
    }

    private void Pay(string name)
    {
        // With a price of 10,000 and 9,400 gold, the shop is asked for the missing 600 and gets
        // Begin as its callback.
        if (player.gold >= ClanFounding.Price)
            Begin();
        else
            CurrencyShopPopup.ShowNotEnoughGold(ClanFounding.Price - player.gold, "clan create", Begin);

        void Begin()
        {
            // Checked again because the shop may call back long after the tap, when the popup may
            // be gone or a founding under way.
            if (this == null || _locking || _isDone)
                return;
            _locking = true;
            ClanFounding.Begin(name, isFinished =>
            {
                _locking = false;
                if (isFinished && this != null)
                    Close();
            });
        }
    }

    /// <summary>
    /// Letters of any script, digits, underscores and spaces pass: "Red Wolves_7" does,
    /// "Red-Wolves" doesn't.
    /// </summary>
    [GeneratedRegex(@"^[ \w]+\z")]
    private static partial Regex NamePattern();
}

/// <summary>Four heroes as an illustration.</summary>
internal sealed class ClanCreateView : Component
{
    private static readonly string[] founders = ["DwarfCommon", "KnightsCommon", "ElvesCommon", "OrcsPeaceful"];

    protected override void WhenStarted()
    {
        GetComponent<Landscape>()!.Show("meadow");
        // The offset 1.5 centres four figures, at x = -177, -59, 59 and 177; it must change with
        // the number of founders.
        for (var i = 0; i < founders.Length; i++)
            Kit.Figure(transform, 130).At((i - 1.5f) * 118, -86).Show(SkinMetadata.Find(founders[i])!);
    }
}

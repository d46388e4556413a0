namespace Hexbanner;

/// <summary>Chooses which of the hero's four equipment presets belongs to a squad.</summary>
public sealed class SwapEquipPopup : Popup
{
    public QvSpriteButton _closeButton;
    public QvTextMesh _description;

    /// <summary>One button for each equipment preset.</summary>
    public TextButton[] buttons;

    public int preset;

    /// <summary>The equipment preset that the squad uses now.</summary>
    public int presetEquip;

    /// <summary>Called after the player has chosen a preset.</summary>
    public Action? onClose;

    [Template("Popups/SwapEquipPopup")]
    private static SwapEquipPopup Template() => Kit.Popup<SwapEquipPopup>((it, at) =>
    {
        var window = Kit.Window(at, "SwapEquipPopup.Title", WindowStyle.Paper, 560);
        it._closeButton = window.close;
        it._description = Kit.Text(window.content, "", TextLook.Paper, 25, wrapWidth: 440);
        var outfits = Kit.Grid(window.content, columns: 2);
        it.buttons = [.. Enumerable.Range(0, Player.EquipPresetCount).Select(_ => Kit.Button(outfits, "", ButtonLook.Info, "shield"))];
    });

    [Example("swap-equip")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SwapEquipPopup>()).presetEquip = 1;
    }

    /// <summary>Whether the blessing allows more than one equipment preset.</summary>
    public static bool isAllowed => Player.current.blessing.GetBonusAvailable(BlessBonusType.ExtraEquip, -1);

    /// <summary>What the player lacks for more than one.</summary>
    public static string condition => Player.current.blessing.GetBonusLevelAvailable(BlessBonusType.ExtraEquip) switch
    {
        < 0 => Localization.GetMessage("Common.ExtraEquipUnknown"),
        var level when Tables.GetBlessLevel(-1) >= level => Localization.GetMessage("Common.ExtraEquipAsleep"),
        var level => Localization.GetMessageFormat("Common.ExtraEquipWarning", level),
    };

    /// <summary>If not, tells the player what is missing.</summary>
    public static bool CheckAllowed()
    {
        if (!isAllowed)
            AlertPopup.Create(condition);
        return isAllowed;
    }

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        var current = Localization.GetMessageFormat("SwapEquipPopup.SetTitle2", presetEquip + 1);
        _description.text = $"{current}\n{Localization.GetMessage("SwapEquipPopup.ChooseSet")}";
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].text = Localization.GetMessageFormat("SwapEquipPopup.SetTitle", i + 1);
            buttons[i].Index = i;
            buttons[i].Tap = Choose;
            buttons[i].ShouldReceiveInput = i != presetEquip;
            buttons[i].look = i == presetEquip ? ButtonLook.Main : ButtonLook.Info;
        }
    }

    private void Choose(QvButtonBase button)
    {
        Player.current.SetPresetEquip(preset, button.Index);
        Player.current.Save(false);
        onClose?.Invoke();
        Close();
    }
}

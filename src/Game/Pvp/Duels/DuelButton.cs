namespace Hexbanner;

/// <summary>The button that starts a duel. During the cooldown it shows the time left, and the price for skipping it.</summary>
public sealed class DuelButton : Component
{
    public TextButton button;
    public QvTextMesh startButtonText;
    public QvOpacityController startNode, cooldownGroup;
    public TimerGroup cooldownBattleTimer;
    public CostGroup cooldownBattleCost;

    /// <summary>Called before anything is paid. False ignores the tap.</summary>
    public Func<bool>? mayStart { get; set; }

    /// <summary>Called when a duel is available, if need be after paying for it.</summary>
    public Action? start { get; set; }

    /// <summary>Replaces the button's text while no duel can start for another reason than the cooldown; a tap then only explains it.</summary>
    public string? refusal
    {
        get => _refusal;
        set
        {
            _refusal = value;
            button.look = value is null ? ButtonLook.Main : ButtonLook.Plain;
            startButtonText.text = value ?? Localization.GetMessage(startKey);
        }
    }

    public string startKey = "";
    private string? _refusal;

    private static ChestDuels chest => Player.current.chestDuels;

    public static DuelButton Add(Transform actions, string key)
    {
        var button = Kit.Button(actions, "", ButtonLook.Main);
        return button.gameObject.AddComponent<DuelButton>(it =>
        {
            it.button = button;
            it.startKey = key;
            var ready = Kit.Row(button.content, gap: 8);
            it.startNode = Kit.Node(ready);
            Kit.Icon(ready, "icon_battle", 38);
            it.startButtonText = Kit.Text(ready, key, TextLook.Button, 27);
            var resting = Kit.Row(button.content, gap: 14);
            it.cooldownGroup = Kit.Node(resting);
            it.cooldownBattleTimer = Kit.Countdown(resting, TextLook.Button);
            it.cooldownBattleCost = Kit.Cost(Kit.Group(resting, "cost"), 0, 0, TextLook.Button);
        });
    }

    protected override void WhenStarted()
    {
        button.Tap = _ =>
        {
            if (start is null || mayStart?.Invoke() == false)
                return;
            if (chest.isDuelAvailable)
                TryStartBattle();
            else
                PromptPopup.Ask(Localization.GetMessageFormat("Duels2Popup.SpeedWaiting", chest.diamondsToDuel), TryStartBattle);
        };
        RefreshDuel();
    }

    protected override void EachFrame() => RefreshDuel();

    private void RefreshDuel()
    {
        var isReady = chest.isDuelAvailable || refusal is not null;
        (startNode.opacity, cooldownGroup.opacity) = isReady ? (1, 0) : (0, 1);
        if (isReady)
            return;
        cooldownBattleTimer.Set(chest.secondsToDuel);
        cooldownBattleCost.Set(new GameCost(GameCurrency.Diamonds, chest.diamondsToDuel));
    }

    private void TryStartBattle()
    {
        Player.current.isWeakArmy = false;
        if (chest.PrepareDuel())
            start?.Invoke();
        else
            DiamondShopPopup.ShowNotEnough();
    }

    /// <summary>Uses up the available duel and starts the cooldown. False when there is none.</summary>
    public static bool TakeDuel(float? cooldown)
    {
        if (!chest.ConsumeDuel(cooldown))
            return false;
        SaveManager.Save(Player.current, false);
        return true;
    }
}


/*
 * Drives the clan windows of whichever game is current, the way a player would: open a popup, tap
 * its buttons, answer the prompt and close the alert. Open and WaitFor carry nearly all actions;
 * they run the game until the popup has appeared and fail the test if it doesn't. Accept,
 * IsFighting and HasResult answer at once with true or false, so that a caller can repeat them
 * while other games move on. Begin must come first, since it supplies the camera, the level and
 * the goods that the other actions need.
 */
namespace Hexbanner.Tests;

/// <summary>Actions of clan members, done with the controls of the popups.</summary>
internal static class ClanPlayer
{
    /// <summary>
    /// Looked up anew on each access, so the same code serves several games in turn.
    /// </summary>
    private static Player player => Player.current;

    /// <summary>Starts a game at level 12 with some creatures, gold and iron.</summary>
    /// <returns>The player's name.</returns>
    public static string Begin()
    {
        new GameObject("camera").AddComponent<Camera>();
        GameConfig.isConfigured = true;
        player.level = 12;
        player.gold = 12_000;
        foreach (var kind in (string[])["Footman", "Archer", "Peasant", "Healer", "Monk"])
            player.AddUnits(CreatureMetadata.Find(kind), 60);
        player.AddItemResource("iron", 5);
        Save();
        return player.cache.name!;
    }

    /// <summary>
    /// Stores the player first, then sends that state and runs the game until the reply is there. A
    /// save that ends with another status than OK fails the test here, not in a later step.
    /// </summary>
    private static void Save()
    {
        player.Save(true);
        var save = SaveManager.Save(player, false);
        Assert.True(HeadlessHost.RunUntil(() => save.isDone));
        Assert.Equal(SaveManagerSaveResultStatus.OK, save.Status);
    }

    /// <summary>
    /// Takes the last popup of the type that has fully appeared, so one that is still opening isn't
    /// tapped too early. On a timeout the type's name is the failure message.
    /// </summary>
    private static T WaitFor<T>() where T : PopupBase
    {
        T? open = null;
        Assert.True(HeadlessHost.RunUntil(
            () => (open = EngineObject.FindObjectsOfType<T>().FindLast(popup => popup.isAppeared)) is not null), typeof(T).Name);
        return open!;
    }

    /// <summary>Opens a popup after closing all others.</summary>
    private static T Open<T>(Action<T>? prepare = null) where T : Popup
    {
        // Destroyed at once rather than closed, so that the search by type below can't find an
        // older popup of the same kind.
        foreach (var popup in EngineObject.FindObjectsOfType<Popup>())
            EngineObject.DestroyImmediate(popup.gameObject);
        var opened = Popup.Spawn(Popup.Prototype<T>());
        // Runs between spawning and appearing, which lets Apply choose the clan before the page
        // shows one.
        prepare?.Invoke(opened);
        return WaitFor<T>();
    }

    private static void CloseAlert()
    {
        WaitFor<AlertPopup>().Close();
        HeadlessHost.RunSeconds(1);
    }

    /// <returns>The clan's id.</returns>
    public static int Found(string name)
    {
        // The id is read only after the alert about the founding is closed, when the cache knows
        // the new clan.
        var founding = Open<ClansPopupCreate>();
        founding.nameClan.text = name;
        founding.createButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert();
        return player.cache.clans.id;
    }

    /// <summary>Changes the clan so that officers must admit new members.</summary>
    public static void RequireAdmission()
    {
        Open<ClansPopupClan>().infoButton.DoTap();
        var rules = WaitFor<ClansPopupInfo>();
        rules.entry.more.DoTap();
        rules.saveButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert();
    }

    public static void Apply(int clan)
    {
        Open<ClansPopupClan>(page => page.clanId = clan).joinButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert();
    }

    public static void Promote(string name) => Manage(name, setting => setting.promoteButton);

    public static void Kick(string name) => Manage(name, setting => setting.kickButton);

    /// <summary>
    /// The label may show something before the name, so only its end is compared. First throws if
    /// the clan has no such row. The button is picked by a function because the settings popup
    /// doesn't exist until the row is tapped.
    /// </summary>
    private static void Manage(string name, Func<ClansPopupSetting, TextButton> button)
    {
        Open<ClansPopupClan>().rows.First(row => row.nameLabel.text!.EndsWith(name)).settingsButton.DoTap();
        button(WaitFor<ClansPopupSetting>()).DoTap();
        Prompts.Answer(yes: true);
        CloseAlert();
    }

    public static ClanRole GetRole()
    {
        // Opened only so that the cached role is read after the page has appeared.
        Open<ClansPopupClan>();
        return player.cache.clans.role;
    }

    public static void Write(string text)
    {
        var chat = Open<ClansPopupChat>();
        chat.input.text = text;
        chat.Submit();
        HeadlessHost.RunSeconds(2);
        // An emptied input field is the sign that the message was sent.
        Assert.Equal("", chat.input.text);
    }

    public static string Read() => string.Join("\n", Open<ClansPopupChat>().messages.OfType<ClansPopupChatMessage>().Select(message => message.bodyText.text));

    public static void AskForIron()
    {
        Open<ClansPopupChat>().resourcesButton.DoTap();
        // Takes the first item of the first container; the test counts on it being iron, which
        // GiveOrTake reads afterwards.
        WaitFor<ClansAskResourcesPopup>()._verticalContainers[0].gameObject.GetComponentInChildren<ClansAskResourcesItem>()!.tile.button.DoTap();
        CloseAlert();
    }

    /// <summary>Gives to a clan mate's request, or collects what the player got for his own.</summary>
    /// <returns>The player's iron afterwards.</returns>
    public static int GiveOrTake(bool isOwn)
    {
        var chat = Open<ClansPopupChat>();
        // The same button gives on a mate's request and collects on the player's own, so the self
        // flag decides which of the two happens.
        chat.messages.OfType<ClansPopupChatMessageResources>().First(message => message.self == isOwn && message.isVisible).giveButton.DoTap();
        HeadlessHost.RunSeconds(1);
        // The choice of an amount doesn't have to appear. If it does, its first button is taken.
        if (EngineObject.FindObjectOfType<MultiplyItemSendPopup>() is { } choice)
            choice.buttons[0].DoTap();
        CloseAlert();
        return player.GetItemResource("iron");
    }

    public static void InviteToDuel()
    {
        Open<ClanDuelModePopup>()._buttonBattleDefault.DoTap();
        Prompts.Answer(yes: true);
        WaitFor<DuelStartPopup>().startButton.DoTap();
    }

    public static void InviteToRaid()
    {
        Open<ClansPopupChat>().raidbossButton.DoTap();
        WaitFor<BossSelectionPopup>().easyButton.DoTap();
        WaitFor<RaidbossBattleStartPopup>().startButton.DoTap();
    }

    /// <summary>Accepts an invitation in the chat, and returns false if there is none yet.</summary>
    public static bool Accept()
    {
        // Leaves out the player's own invitations, hidden ones and those whose duel panel isn't
        // fully shown.
        var invitation = Open<ClansPopupChat>().messages.OfType<ClansPopupChatInvitation>()
            .FirstOrDefault(message => message is { self: false, isVisible: true, duelPanel.opacity: 1 });
        if (invitation == null)
            return false;
        invitation.duelButton.DoTap();
        WaitFor<DuelStartPopup>().startButton.DoTap();
        return true;
    }

    /// <summary>
    /// A scene in round 0 has not begun yet and doesn't count; without any scene the pattern is
    /// false as well.
    /// </summary>
    public static bool IsFighting() => BattleScene.current is { currentRound: > 0, isOver: false };

    public static void End(bool win)
    {
        var scene = BattleScene.current;
        // Win is a coroutine, so this returns before the battle has ended. Wait for HasResult
        // before the next step.
        scene.StartCoroutine(scene.Win(win ? scene.userPlayer : scene.cpuPlayer, BattleWinMode.Normal));
    }

    public static bool HasResult() => EngineObject.FindObjectOfType<BattleEndPopup>() is { isAppeared: true };

    public static string[] ReadResults() =>
        [.. Open<ClansPopupChat>().messages.OfType<ClansPopupChatInvitation>().Where(message => message.isVisible).Select(message => message.bodyText.text!)];

    public static void EarnStars()
    {
        player.tasks.AddStars(160);
        // The stars must reach the server before the event is over, because the chest is opened
        // after it.
        Save();
    }

    /// <returns>The diamonds in the chest.</returns>
    public static int OpenChest()
    {
        Open<ClansPopupClan>().applyButton.DoTap();
        var chest = WaitFor<ClansPopupChest>();
        // Read just before the chest is opened, so the difference holds only what came out of it.
        var diamonds = player.diamonds;
        chest.applyButton.DoTap();
        WaitFor<Shop2ChestResultPopup>();
        Assert.True(player.chestClan.isCollected);
        return player.diamonds - diamonds;
    }
}

using System.Collections;

namespace Hexbanner;

/// <summary>The start popup of a raid, or of a clan member's campaign battle. It shows the enemy's army, and the player chooses his squad.</summary>
public sealed partial class RaidbossBattleStartPopup : DuelStartPopup
{
    private const int N_ENEMY_UNITS = 7;

    /// <summary>The enemy's army, by its place on the field.</summary>
    public ThingTile[] enemyUnits;

    /// <summary>The first creature of the enemy's army, shown large.</summary>
    public FigureView leader;

    public Landscape ground;
    public QvTextMesh attackText, goldFactor;

    /// <summary>The creatures of the partner, when joining a battle.</summary>
    public QvTextMesh playerArmyLabel;

    /// <summary>Called after the player has paid to skip the cooldown.</summary>
    public Action? OnComplete;

    /// <summary>Class names of the enemy's creatures, and of the partner's.</summary>
    public string[] army = [], playerArmy = [];

    /// <summary>The player joins a battle that somebody else has started.</summary>
    public bool connected;

    /// <summary>The battle belongs to somebody's campaign.</summary>
    public bool isStoryBattle;

    public BossComplexity complexity;

    /// <summary>Set when the popup is only opened to skip the cooldown. The selection of the boss follows then.</summary>
    public JObject? selectionConfig;

    private readonly string[] _enemyUnitName = new string[N_ENEMY_UNITS];
    private float _goldFactor;
    private bool _isLoaded;

    /// <summary>Opens the popup to join a battle.</summary>
    public static RaidbossBattleStartPopup Spawn(string[] army, bool isStoryBattle, string[] playerArmy)
    {
        var popup = Spawn(Prototype<RaidbossBattleStartPopup>());
        popup.army = [.. army];
        popup.playerArmy = [.. playerArmy];
        popup.connected = true;
        popup.isStoryBattle = isStoryBattle;
        return popup;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // A tap outside must not close the popup: the player may have paid to skip the cooldown.
        backgroundSprite = null;
    }

    /// <summary>The popup stays hidden until it has its data.</summary>
    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        hideTrim = true;
        ignoreMinLead = true;
        StartCoroutine(LoadBattleConfiguration());
    }

    private IEnumerator LoadBattleConfiguration()
    {
        using var request = Remote.GetRaidbossBattle(connected, isStoryBattle, Math.Max(0, (int)complexity));
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("RaidbossBattleStartPopup.Loading"), 0.1f);
        if (request.status == RemoteRequestStatus.OK)
        {
            _goldFactor = request.result.Float("goldFactor", 1);
            var guard = request.result.Object("data").Array("army");
            if (guard.Count() == N_ENEMY_UNITS || request.result.Bool("ignoreArmy"))
                Fill(guard);
            else
                Refuse();
            yield break;
        }
        var extra = request.error?.extra;
        if (request.error?.code is "cant_create" or "cant_connect" && RemoteError.ReadWait(extra) is { } wait)
            yield return TryCooldown(extra.Object("data").Array("army"), extra.Float("goldFactor", 1), wait, request.error.code == "cant_create");
        else
            Refuse();
    }

    private void Refuse()
    {
        Close();
        AlertPopup.Create(Localization.GetMessage("RaidbossBattleStartPopup.CantStartBattle"));
    }

    /// <summary>Offers to skip the cooldown for diamonds.</summary>
    private IEnumerator TryCooldown(JArray? guard, float factor, TimeSpan wait, bool isCreate)
    {
        if (guard.Count() != N_ENEMY_UNITS)
        {
            Refuse();
            yield break;
        }
        _goldFactor = factor;
        var seconds = (float)Math.Max(0, wait.TotalSeconds);
        var order = BattleStartPopup.EndCooldown(
            isCreate ? "RaidbossBattleStartPopup.Restart" : "RaidbossBattleStartPopup.Reconnect", Utilities.MakeTime((long)seconds), seconds,
            isCreate);
        yield return order;
        if (!order.isDelivered)
        {
            Close();
            yield break;
        }
        OnComplete?.Invoke();
        if (selectionConfig is null)
        {
            Fill(guard);
            yield break;
        }
        var selection = Spawn(Prototype<BossSelectionPopup>());
        selection.OnComplete = OnComplete;
        selection.Refresh(selectionConfig);
        Close();
    }

    private void Fill(JArray? guard)
    {
        BattlePreConfigure(guard);
        base.OnConfigure();
        PreparePopup();
        _isLoaded = true;
    }

    private void BattlePreConfigure(JArray? guard)
    {
        if (!connected)
            army = [.. (guard ?? []).Take(N_ENEMY_UNITS).Select(name => name.String() ?? "")];
        for (var i = 0; i < N_ENEMY_UNITS; i++)
            _enemyUnitName[i] = i < army.Length ? army[i] : "";
        var allies = playerArmy.Select(name => CreatureMetadata.Find(name)?.title).OfType<string>().ToList();
        playerArmyLabel.text = allies.Count == 0
            ? ""
            : Localization.GetMessageFormat("RaidbossBattleStartPopup.AllyTitle", string.Join(", ", allies));
    }

    private void PreparePopup()
    {
        var isHelp = isStoryBattle && connected;
        goldFactor.text = isHelp
            ? ""
            : Localization.GetMessageFormat("ChallengeHeroBattleStartPopup.GoldPercent", (int)MathF.Round(_goldFactor * 100));
        attackText.text = Localization.GetMessage(isHelp ? "RaidbossBattleStartPopup.Enemies" : "RaidbossBattleStartPopup.Guard");
        startButton.text = Localization.GetMessage(connected ? "RaidbossBattleStartPopup.Join" : "RaidbossBattleStartPopup.Invite");
        // In the order in which they stand on the field: in a raid the first one stands in the middle.
        string[] line = isHelp ? _enemyUnitName : [.. Tables.UnitPlacement[N_ENEMY_UNITS - 1].Select(slot => _enemyUnitName[slot])];
        for (var place = 0; place < N_ENEMY_UNITS; place++)
            if (CreatureMetadata.Find(line[place]) is { } creature)
            {
                enemyUnits[place].Show(creature);
                Explain(Kit.HintArea(enemyUnits[place].transform, 0, 0, enemyUnits[place].size, enemyUnits[place].size), () => creature.hint);
            }
            else
                enemyUnits[place].gameObject.SetActive(false);
        Explain(Kit.HintArea(goldFactor.transform, 0, 0, 160, 36), () => isHelp ? null : BattleStartPopup.ExplainPay());
        ground.Show(isHelp ? "valley" : "lava");
        if (CreatureMetadata.Find(_enemyUnitName[0]) is { } first)
            leader.Show(first);
    }

    protected override bool CheckArmyStars() => IsWithinStarLimit();

    protected override void ChangeText() => ShowStarLimit(isNight: true);
}

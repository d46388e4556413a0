using System.Collections;

namespace Hexbanner;

/// <summary>Shown during a search for other players. It owns the search, and starts the battle that results.</summary>
public partial class PvpMatchingPopup : Popup
{
    private const float FadeSeconds = 0.2f;

    /// <summary>Sprites of the silhouettes that are shown during the search.</summary>
    public string[] _units = [.. Enumerable.Range(1, 6).Select(number => "silhouette" + number)];

    public string _matchSound = "ui_match_found";
    public MatchFigure _player, _enemy;
    public QvSprite _swords;
    public QvSpriteButton _button;
    public TimerGroup _timer;
    public Landscape[] _grounds;

    protected DuelsMatching? _matching;
    protected PvpBattleConfiguration? _config;

    /// <summary>A live battle has been found, so its players can be revealed.</summary>
    protected bool _ready;

    private bool _completed;
    private float _time;
    private QvSound? _sound;

    /// <summary>Called before the battle starts, with the match's cooldown in seconds, if it has one. False prevents the start.</summary>
    public Func<float?, bool>? onConsumeDuel;

    /// <summary>Called with the error code when nobody was found, instead of showing a message.</summary>
    public Action<string?>? onErrorOccured;

    public Action? onCancelAction;

    public static PvpMatchingPopup Create(DuelsMatching matching) => Create<PvpMatchingPopup>(matching);

    protected static T Create<T>(DuelsMatching matching) where T : PvpMatchingPopup
    {
        var popup = Spawn(Prototype<T>());
        popup._matching = matching;
        // The arena and the hunt set theirs after this call.
        (Player.current.onlineArenaBattle, Player.current.onlineHuntBattle) = (false, false);
        return popup;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // A tap outside must not end the search.
        backgroundSprite = null;
        _sound = QvSoundManager.current.RequestSound(_matchSound);
    }

    protected override void OnConfigure()
    {
        var player = Player.current;
        Screen.isKeptAwake = true;
        var backdrop = BattleArenas.FindBackdrop(Tables.Leagues[Tables.GetPlayerLeague(player.cache.rating)].Arena);
        for (var i = 0; i < _grounds.Length; i++)
            _grounds[i].Show(backdrop, (i + 1f) / (_grounds.Length + 1));
        _player.Show(player, player.cache.name ?? "", player.cache.rating);
        _swords.opacity = 0;
        _button.Tap = _ =>
        {
            _matching?.Cancel();
            _button.keepPressed = true;
            onCancelAction?.Invoke();
        };
        _matching?.Connect();
    }

    protected override void EachFrame()
    {
        _time += Time.unscaledDelta;
        _timer.Set((int)_time);
        if (_completed || _matching is not { IsCompleted: true } matching)
            return;
        _completed = true;
        Complete(matching);
    }

    private void Complete(DuelsMatching matching)
    {
        _button.IsEnabled = false;
        if (matching.IsTooLate)
            Close(Localization.GetMessage(matching.IsCalledOff ? "PvpMatchingPopup.CalledOff" : "PvpMatchingPopup.TooLate"));
        else if (matching.State == DuelsMatchingState.Canceled)
            Close();
        else if (matching.IsSuccess && matching.BuildConfiguration() is { } found)
        {
            _config = found;
            _ready = true;
        }
        else if (matching.OfflineEnemy is { } enemy)
        {
            NotifyPlayer();
            StartBattle(new DuelBattleConfiguration(enemy), null);
        }
        else
            Fail(matching);
    }

    private void StartBattle(BattleConfiguration? battle, float? cooldown)
    {
        if (battle is null || onConsumeDuel?.Invoke(cooldown) == false)
        {
            Close(Localization.GetMessage("PvpMatchingPopup.CantStart"));
            return;
        }
        // From now on the battle's scene owns the configuration.
        _config = null;
        BattleConfiguration.StartBattle(battle);
    }

    /// <summary>The player may have switched to another window during the search.</summary>
    private static void NotifyPlayer()
    {
        if (Preferences.GetInt(SettingsGameplayPopup.VibroKey) != 0)
            Screen.CallPlayer();
    }

    private void Fail(DuelsMatching matching)
    {
        Close();
        if (onErrorOccured is { } report)
            report(matching.Error);
        else
            AlertPopup.Create(Localization.GetMessage(GetFailureKey(matching.Error, matching._isRaidbossDuel)));
    }

    /// <summary>The text for a search that nobody has joined, or whose connection was lost.</summary>
    public static string GetFailureKey(string? error, bool isRaid = false) =>
        RemoteError.CheckOffline(error) ? "UnitRefill.NoConnection"
        : isRaid ? "PvpMatchingPopup.AllyNotFound" : "PvpMatchingPopup.EnemyNotFound";

    public override void Close()
    {
        Player.current.TryRevertFaction();
        base.Close();
    }

    protected override void OnAppear() => StartCoroutine(ShowSearch());

    private IEnumerator ShowSearch()
    {
        while (Utilities.areAssetsLoading)
            yield return null;
        var last = -1;
        while (!_ready)
        {
            last = DrawOther(last);
            yield return _enemy.ShowSearch(FindPartner(), _units[last]);
        }
        yield return _enemy.Appear(FindFound(_config!));
        QvSoundManager.current.PlaySound(_sound);
        _player.Salute();
        _enemy.Salute();
        NotifyPlayer();
        yield return CrossSwords();
        yield return new WaitSeconds(1);
        StartBattle(_config, _config?.cooldown);
    }

    /// <summary>The partner, if he has already joined.</summary>
    protected virtual DuelsEnemy? FindPartner() => null;

    /// <summary>Draws a silhouette other than the last one.</summary>
    private int DrawOther(int last)
    {
        var drawn = GlobalRandom.Range(0, last < 0 ? _units.Length : _units.Length - 1);
        return last >= 0 && drawn >= last ? drawn + 1 : drawn;
    }

    /// <summary>The partner, in battles that have one; otherwise the opponent.</summary>
    private static DuelsEnemy FindFound(PvpBattleConfiguration config) => config switch
    {
        RaidbossBattleConfiguration raid => raid.ally,
        TwoTeamsBattleConfiguration teams => teams.ally,
        _ => config.enemy,
    };

    private IEnumerator CrossSwords()
    {
        const float Seconds = 0.5f;
        for (var t = 0f; t < Seconds; t += Time.delta)
        {
            var part = t / Seconds;
            _swords.opacity = part;
            _swords.transform.localScale = new Vector3(3 - 2 * part, 3 - 2 * part, 1);
            yield return null;
        }
        _swords.opacity = 1;
        _swords.transform.localScale = Vector3.One;
    }

    protected override IEnumerator AppearRoutine()
    {
        SetOpacity(Faint);
        yield return null;
        BeginAppear();
        QvTextureManager.current.UnloadUnusedTextures();
        var slowFrames = 0;
        while (Utilities.WaitFps(ref slowFrames))
            yield return null;
        SetZ(transform);
        AddFade(transform);
        yield return MatchFigure.Fade(opacityController!, Faint, 1, FadeSeconds);
        EndAppear();
    }

    protected override IEnumerator DisappearRoutine()
    {
        RemoveFade(transform);
        BeginDisappear();
        var start = opacityController!.opacity;
        yield return MatchFigure.Fade(opacityController, start, 0, FadeSeconds * start);
        EndDisappear();
    }

    protected override void OnDestroyed()
    {
        Screen.isKeptAwake = false;
        _matching?.Dispose();
        _config?.Dispose();
        QvSoundManager.current.ReleaseSound(_sound);
        Player.current.isRaidbossHost = false;
        base.OnDestroyed();
    }
}

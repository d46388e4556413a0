using System.Collections;

namespace Hexbanner;

/// <summary>
/// The turn clock of live battles. Each team has a bank of seconds, which is topped up at the start of its turns. The clock
/// stands still while the battle scene is hidden.
/// </summary>
public sealed partial class BattleSceneTimer : Component
{
    private const float FadePerFrame = 0.05f;
    private const float DegreesPerFrame = -3;

    /// <summary>Above this number of seconds an icon is shown instead of the time.</summary>
    private const float IconSeconds = 11;

    /// <summary>The opacity node of the whole clock; it fades with the marker of the player's turn.</summary>
    public QvSprite playerTurn;

    public QvSprite enemyTurn;

    /// <summary>Rotates while the time is up but the other device hasn't ended the turn yet.</summary>
    public QvSprite refreshIcon;

    public QvSprite enemyTurnIcon;
    public QvSprite playerTurnIcon;
    public QvTextMesh timerLabel;
    public TextMesh charSize;

    /// <summary>True while the player's team has its turn.</summary>
    public bool isPlayer;

    public PlayerSide side;
    public float enemyTimer;
    public float playerTimer;
    public Tables.TurnTimeData turnTime = Tables.TurnTime;
    public int currentRound;
    public bool armageddonMode;

    /// <summary>Number of turns in a row that ended because the player's time ran out.</summary>
    public int defenseCount;

    private Routine? _countdown;
    private Routine? _refresh;

    public bool isShown => playerTurn.opacityController is not { opacity: 0 };

    /// <summary>The seconds that the acting side has left.</summary>
    public float timeLeft => isPlayer ? playerTimer : enemyTimer;

    /// <summary>True when the player's time has run out.</summary>
    public bool isOver => isShown && playerTimer <= 0;

    public int GetMax() => Choose(turnTime.EarlyMax, turnTime.LateMax, turnTime.ArmageddonMax);
    public int GetMin() => Choose(turnTime.EarlyMin, turnTime.LateMin, turnTime.ArmageddonMin);
    public int GetIncrement() => Choose(turnTime.EarlyIncrement, turnTime.LateIncrement, turnTime.ArmageddonIncrement);

    /// <summary>
    /// Returns the time limits of the current phase of the battle. A phase without limits keeps those of the one before.
    /// </summary>
    private int Choose(int early, int late, int armageddon)
    {
        if (armageddonMode && armageddon > 0)
            return armageddon;
        return currentRound >= turnTime.LateRound && late > 0 ? late : early;
    }

    /// <summary>The seconds for a new turn, from those left over. A bank above the maximum keeps its value.</summary>
    public float Increment(float time)
    {
        var left = time - 1;
        var (fewest, most) = (GetMin(), GetMax());
        var granted = Math.Max(0, left) + GetIncrement();
        return Math.Max(left, Math.Min(Math.Max(granted, fewest), most)) + 1;
    }

    public void Tick()
    {
        StopTick();
        if (isShown)
            _countdown = StartCoroutine(CountDown());
    }

    public void StopTick()
    {
        if (_countdown is not null)
            StopCoroutine(_countdown);
        _countdown = null;
    }

    private IEnumerator CountDown()
    {
        while ((isPlayer && playerTimer > 0) || enemyTimer > 0)
        {
            HideRefreshIcon();
            ShowSeconds(timeLeft);
            if (isPlayer)
                playerTimer -= Time.unscaledDelta;
            else
                enemyTimer -= Time.unscaledDelta;
            yield return null;
        }
        StopRefreshIcon();
        _refresh = StartCoroutine(ShowRefreshIcon());
    }

    private void ShowSeconds(float left)
    {
        var icon = side == PlayerSide.Player ? playerTurnIcon : enemyTurnIcon;
        if (left > IconSeconds)
        {
            icon.opacity = 1;
            timerLabel.text = "";
            return;
        }
        icon.opacity -= FadePerFrame;
        var color = left > 10 ? "#fff338" : left > 5 ? "#ff8627" : "#e13d1b";
        timerLabel.text = $"<color={color}>{(int)Math.Max(0, left)}</color>";
    }

    private IEnumerator ShowRefreshIcon()
    {
        timerLabel.text = "";
        while (refreshIcon.opacity < 1)
        {
            refreshIcon.opacity += FadePerFrame;
            yield return null;
        }
        while (true)
        {
            refreshIcon.transform.localAngle += DegreesPerFrame;
            yield return null;
        }
    }

    private void HideRefreshIcon()
    {
        StopRefreshIcon();
        if (refreshIcon.opacity <= 0)
            return;
        refreshIcon.opacity -= FadePerFrame;
        refreshIcon.transform.localAngle = 0;
    }

    private void StopRefreshIcon()
    {
        if (_refresh is not null)
            StopCoroutine(_refresh);
        _refresh = null;
    }
}

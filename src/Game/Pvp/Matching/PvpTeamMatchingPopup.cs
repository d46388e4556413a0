using System.Collections;

namespace Hexbanner;

/// <summary>The matching popup for two against two: it shows a partner and two opponents.</summary>
public sealed partial class PvpTeamMatchingPopup : PvpMatchingPopup
{
    public MatchFigure _enemyFound, _enemyAllyFound;

    public static PvpMatchingPopup CreatePvp(DuelsMatching matching) => Create<PvpTeamMatchingPopup>(matching);

    /// <summary>The player stands on the side that he has chosen, as in the battle.</summary>
    protected override void OnConfigure()
    {
        if (_matching?.Side == DuelsBattleSide.Right)
            foreach (var figure in new[] { _player, _enemy, _enemyFound, _enemyAllyFound })
                figure.Mirror();
        base.OnConfigure();
    }

    protected override void OnAppear()
    {
        base.OnAppear();
        StartCoroutine(ShowOpponent(_enemyFound, 0));
        StartCoroutine(ShowOpponent(_enemyAllyFound, 1));
    }

    private IEnumerator ShowOpponent(MatchFigure figure, int place)
    {
        while (Utilities.areAssetsLoading)
            yield return null;
        while (!_ready)
            yield return figure.ShowSearch(FindOpponent(place), _units[GlobalRandom.Range(0, _units.Length)]);
        if (_config is not TwoTeamsBattleConfiguration teams)
            yield break;
        yield return figure.Appear(place == 0 ? teams.enemy : teams.enemyAlly);
        figure.Salute();
    }

    // The players of a friendly duel who have already joined.
    protected override DuelsEnemy? FindPartner() => _matching?.Joined.FirstOrDefault(other => other.Side == _matching.Side).Player;

    private DuelsEnemy? FindOpponent(int place) => _matching?.Joined.Where(other => other.Side != _matching.Side).ElementAtOrDefault(place).Player;
}

/// <summary>The matching popup for raids and for help in the campaign, which shows a partner.</summary>
public sealed partial class PveMatchingPopup : PvpMatchingPopup
{
    public static PvpMatchingPopup CreatePve(DuelsMatching matching) => Create<PveMatchingPopup>(matching);
}

using System.Collections;

namespace Hexbanner;

/// <summary>The matching popup for two against two: it shows a partner and two opponents.</summary>
public sealed partial class PvpTeamMatchingPopup : PvpMatchingPopup
{
    public MatchFigure _enemyFound, _enemyAllyFound;

    public static PvpMatchingPopup CreatePvp(DuelsMatching matching) => Create<PvpTeamMatchingPopup>(matching);

    protected override void OnAppear()
    {
        base.OnAppear();
        StartCoroutine(ShowOpponents());
    }

    private IEnumerator ShowOpponents()
    {
        while (Utilities.areAssetsLoading)
            yield return null;
        while (!_ready)
        {
            StartCoroutine(_enemyAllyFound.FadeInAndOut(Draw()));
            yield return _enemyFound.FadeInAndOut(Draw());
        }
        if (_config is not TwoTeamsBattleConfiguration teams)
            yield break;
        StartCoroutine(_enemyAllyFound.Appear(teams.enemyAlly));
        yield return _enemyFound.Appear(teams.enemy);
        _enemyFound.Salute();
        _enemyAllyFound.Salute();
    }

    private string Draw() => _units[GlobalRandom.Range(0, _units.Length)];
}

/// <summary>The matching popup for raids and for help in the campaign, which shows a partner.</summary>
public sealed partial class PveMatchingPopup : PvpMatchingPopup
{
    public static PvpMatchingPopup CreatePve(DuelsMatching matching) => Create<PveMatchingPopup>(matching);
}

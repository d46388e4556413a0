/*
 * Builds the season reward popup, whose success stores the current season in the player and saves
 * him.
 */
namespace Hexbanner;

public sealed partial class CommonUI
{
    public PvpSeasonRewardPopup MakePvpSeasonRewardPopup() =>
        Make<PvpSeasonRewardPopup>(it => it.onOperationSuccess = () =>
        {
            var player = Player.current;
            player.seasonId = player.cache.vars.currentSeason;
            player.Save(false);
        });
}

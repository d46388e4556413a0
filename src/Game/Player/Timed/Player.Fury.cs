namespace Hexbanner;

// The fury: a bonus to the army for consecutive victories, separate for the campaign and each island.
public sealed partial class Player
{
    public const int NoFury = 100;

    private ref int GetStreak(AdditionalContentType type)
    {
        switch (type)
        {
            case AdditionalContentType.Sand1: return ref _sandWinStreak;
            case AdditionalContentType.Volcano0: return ref _volcanoWinStreak;
            default: return ref _campaignWinStreak;
        }
    }

    private ref float GetFuryTimer(AdditionalContentType type)
    {
        switch (type)
        {
            case AdditionalContentType.Sand1: return ref _timeLastSandWin;
            case AdditionalContentType.Volcano0: return ref _timeLastVolcanoWin;
            default: return ref _timeLastCampaignWin;
        }
    }

    /// <summary>Updates the fury after a battle on one of the maps.</summary>
    public void UpdateCampaignFury(int furyStep, float furyTimer, AdditionalContentType additionalContentType)
    {
        var vars = cache.vars;
        var (maxPercent, maxTimer) = additionalContentType switch
        {
            AdditionalContentType.Sand1 => (vars.sandFuryMaxPercent, vars.sandFuryMaxTimer),
            AdditionalContentType.Volcano0 => (vars.volcanoFuryMaxPercent, vars.volcanoFuryMaxTimer),
            AdditionalContentType.Unknown => (vars.storyFuryMaxPercent, vars.storyFuryMaxTimer),
            _ => (0, -1),
        };
        if (maxTimer < 0)
            return;
        ref var streak = ref GetStreak(additionalContentType);
        streak = Math.Min(maxPercent, Math.Max(streak + furyStep, NoFury));
        ref var timer = ref GetFuryTimer(additionalContentType);
        timer = Math.Min(maxTimer, Math.Max(timer + furyTimer, 0));
    }

    /// <summary>
    /// The fury bonus for a battle, in percent or as a factor. It decreases by <paramref name="battlePercent"/> every
    /// <paramref name="battleSeconds"/> since the last victory.
    /// </summary>
    public float GetCurrentFury(
        bool isFactor, int battlePercent, float battleSeconds, AdditionalContentType additionalContentType)
    {
        var percent = GetStreak(additionalContentType);
        if (battlePercent > 0 && battleSeconds > 0)
        {
            var elapsed = (percent - NoFury) / battlePercent * battleSeconds - GetFuryTimer(additionalContentType);
            if (elapsed > 0)
                percent -= battlePercent * (int)(elapsed / battleSeconds);
        }
        return isFactor ? percent / 100f : percent;
    }

    public string GetCurrentFuryTimer(AdditionalContentType additionalContentType) =>
        Utilities.MakeTimeOneComponent(GetFurySeconds(additionalContentType));

    public long GetFurySeconds(AdditionalContentType additionalContentType) =>
        (long)MathF.Ceiling(GetFuryTimer(additionalContentType));
}

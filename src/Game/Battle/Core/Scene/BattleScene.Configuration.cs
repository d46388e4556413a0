namespace Hexbanner;

public sealed partial class BattleScene
{
    private BattleConfiguration? _configuration;
    private bool _configurationGrabbed;

    /// <summary>The battle's mode. The one that waits for a scene is taken at the first look.</summary>
    public BattleConfiguration? configuration
    {
        get
        {
            if (_configurationGrabbed)
                return _configuration;
            _configurationGrabbed = true;
            return _configuration = BattleConfiguration.GrabConfiguration(this);
        }
        set
        {
            if (configuration is { } former && former != value)
                former.Dispose();
            _configuration = value;
        }
    }

    public void ChangeConfiguration(BattleConfiguration? configuration)
    {
        if (configuration is not null)
            this.configuration = configuration;
    }

    public bool disableTasks => configuration?.disableTasks ?? false;

    /// <summary>Players may write each other texts of their own.</summary>
    public bool activateCustomPvpMessage =>
        isRaidbossBattle
        || (configuration is TeamFightPvpBattleConfiguration && Player.current.cache.vars.teamFightMessageAvailable);
}

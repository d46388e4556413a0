namespace Hexbanner;

public sealed partial class BattleScene
{
    private BattleConfiguration? _configuration;
    private bool _configurationGrabbed;

    /// <summary>The battle's mode. The configuration prepared for the next scene is taken at the first access.</summary>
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

    /// <summary>Whether players may send each other free text.</summary>
    public bool activateCustomPvpMessage =>
        isRaidbossBattle
        || (configuration is TeamFightPvpBattleConfiguration && Player.current.cache.vars.teamFightMessageAvailable);
}

namespace Hexbanner;

/// <summary>A friendly duel among clan members, without rating or gold.</summary>
public sealed class FriendlyPvpBattleConfiguration(NetworkConnection connection, JValue session)
    : PvpBattleConfiguration(connection, session)
{
    public override string playerLogId => "clanDuel";
    public override bool disableTasks => true;

    protected override PvpBattleScriptBase CreateBattleScript(BattleScene scene) =>
        scene.gameObject.AddComponent<FriendlyPvpBattleScript>();

    protected override PvpLocalBattlePlayer AddOwnSide(GameObject host) => AddLocalSide<FriendlyPvpLocalBattlePlayer>(host, _playerIndex);

    public override void ConfigureBattleResult(BattleScene scene) => PayNothing();
}

/// <summary>A duel for points in the main event.</summary>
public sealed class OnlinePointsPvpBattleConfiguration(NetworkConnection connection, JValue session)
    : PvpBattleConfiguration(connection, session)
{
    public override string playerLogId => "onlinePoints";
    public override bool useMaineventCoeff => true;
}

/// <summary>A duel of a clan's patrol in the main event.</summary>
public sealed class PatrolPvpBattleConfiguration(NetworkConnection connection, JValue session)
    : PvpBattleConfiguration(connection, session)
{
    public override string playerLogId => "patrol";
}

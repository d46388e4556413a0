namespace Hexbanner;

/// <summary>Base of arena components whose coroutines a <see cref="BattleSceneScriptReference"/> starts by name.</summary>
public abstract class Script : Component;

/// <summary>A battle script that runs the named coroutines of an arena component at the right moments.</summary>
public sealed class BattleSceneScriptReference : BattleSceneScriptBase
{
    public Script? script;
    public string onConfigure = "";
    public string onPreStart = "";
    public string onStart = "";
    public string onLoaded = "";
    public string onConfigureBattleResult = "";
    public string onWin = "";
    public string onLose = "";
    public string onReturnToWorldMap = "";
    public string onExit = "";
    public string onStartRound = "";

    public override object? DoConfigure() => Run(onConfigure);
    public override object? DoPreStart() => Run(onPreStart);
    public override object? DoStart() => Run(onStart);
    public override object? DoLoaded() => Run(onLoaded);
    public override object? DoShow() => null;
    public override object? DoConfigureBattleResult() => Run(onConfigureBattleResult);
    public override object? DoWin() => Run(onWin);
    public override object? DoLose() => Run(onLose);
    public override object? DoReturnToWorldMap() => Run(onReturnToWorldMap);
    public override object? DoStartRound() => Run(onStartRound);

    private object? Run(string routine) => script == null || routine == "" ? null : script.StartCoroutine(routine);
}

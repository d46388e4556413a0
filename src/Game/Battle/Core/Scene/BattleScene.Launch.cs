using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Lets a configuration add scripts while the arena is built.</summary>
    public event Action<BattleScene, List<BattleSceneScriptBase>>? loadScripts;

    public void OnLoadScripts(List<BattleSceneScriptBase> list) => loadScripts?.Invoke(this, list);

    /// <summary>Takes the built arena to its first round.</summary>
    public IEnumerator Launch() => throw new NotImplementedException();

    /// <summary>Keeps the labels of everybody's mana up to date.</summary>
    public IEnumerator UpdateRunes() => throw new NotImplementedException();

    public void EnableBottomButtons(out object? wait) => throw new NotImplementedException();

    public void DisableBottomButtons() => throw new NotImplementedException();
}

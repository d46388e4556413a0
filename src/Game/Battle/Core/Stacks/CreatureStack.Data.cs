namespace Hexbanner;

// What others note down on a stack.
public sealed partial class CreatureStack
{
    private Dictionary<string, object?>? _scriptData;
    private Dictionary<string, object?>? _perActionData;
    private int perActionDataNumber;

    /// <summary>Data of scripts and of the computer that lasts for the battle.</summary>
    public Dictionary<string, object?> scriptData => _scriptData ??= [];

    /// <summary>Data that lasts for one decision and all that follows from it.</summary>
    public Dictionary<string, object?> perActionData
    {
        get
        {
            _perActionData ??= [];
            var current = BattleScene.current.actionNumber;
            if (perActionDataNumber == current)
                return _perActionData;
            perActionDataNumber = current;
            _perActionData.Clear();
            return _perActionData;
        }
    }

    /// <summary>Whether the key is there; makes no data for a stack that never had any.</summary>
    public bool HasPerActionData(string key) => _perActionData is not null && perActionData.ContainsKey(key);
}

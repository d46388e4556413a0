namespace Hexbanner;

// Data that other classes attach to a stack.
public sealed partial class CreatureStack
{
    private Dictionary<string, object?>? _scriptData;
    private Dictionary<string, object?>? _perActionData;
    private int perActionDataNumber;

    /// <summary>Data of scripts and of the AI, valid for the whole battle.</summary>
    public Dictionary<string, object?> scriptData => _scriptData ??= [];

    /// <summary>Data that is valid for one decision and everything that follows from it.</summary>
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

    /// <summary>Whether the key exists; doesn't allocate for stacks without data.</summary>
    public bool HasPerActionData(string key) => _perActionData is not null && perActionData.ContainsKey(key);
}

namespace Hexbanner.Studio;

/// <summary>All sound effects, and the list of their aliases for the game.</summary>
public sealed class SoundMaker : Maker
{
    public override string[] Sources => ["Sound", "recipes/sounds"];

    public override IEnumerable<Action> Checks() => [() => SoundEffect.Load()];

    public override IEnumerable<Action> Jobs(Output output)
    {
        var effects = SoundEffect.Load();
        output.Write("Sounds/sounds.txt", Aliases(effects.Select(e => (e.Name, $"{e.Kind}/{e.Name}"))));
        return effects.Select(effect => (Action)(() => output.Write($"Sounds/{effect.Kind}/{effect.Name}.qoa", QoaFile.Encode(effect.Render()))));
    }

    /// <summary>A line for each alias, with its path in "Sounds".</summary>
    public static byte[] Aliases(IEnumerable<(string Name, string Path)> sounds) =>
        System.Text.Encoding.UTF8.GetBytes(string.Concat(sounds.Select(s => $"{s.Name} = {s.Path}\n")));
}

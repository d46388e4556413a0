namespace Hexbanner.Studio;

/// <summary>
/// A line of effects.txt: layers that are played simultaneously. Each frame is a square whose centre is the origin of the layers.
/// </summary>
public sealed class Effect
{
    private const float LayerSpace = 200;

    /// <summary>The width of effects that cover two or three tiles.</summary>
    private const float WideSpace = 300;

    /// <summary>The height of the ground in the coordinates of the layers, and in a wide effect.</summary>
    private const float Foot = 54, WideFoot = 42;

    public const int FewestFrames = 6, MaxFrames = 18;

    private const string Syntax = "name seconds size [lasts|wide] | layer[@x,y[,scale[,delay]]] colour [amount] [thing] | ...";

    private readonly RecipeLine line;
    private readonly List<string[]> layers;
    private readonly bool lasts, isWide;

    private Effect(RecipeLine line)
    {
        this.line = line;
        var parts = line.Text.Split('|');
        var head = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Name = head[0];
        Seconds = Curves.Number(head[1]);
        Size = int.Parse(head[2]);
        lasts = head is [_, _, _, "lasts"];
        isWide = head is [_, _, _, "wide"];
        layers = [.. parts.Skip(1).Select(p => p.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
    }

    public string Name { get; }
    public float Seconds { get; }
    public int Size { get; }
    public int Frames => Math.Clamp((int)(Seconds * 22), FewestFrames, MaxFrames);

    /// <summary>Lasting effects and projectiles loop; all others end with an empty frame.</summary>
    public bool Loops => lasts || layers[0][0] is "fly" or "orbit" or "target";

    public static List<Effect> Load() => [.. RecipeFiles.Lines("effects/effects.txt").Select(Read)];

    public static Effect Find(string name)
    {
        var all = Load();
        return all.Find(e => e.Name == name) ?? throw RecipeError.Unknown("effect", name, all.Select(e => e.Name));
    }

    public static Effect Read(RecipeLine line) => line.Read(() => new Effect(line), Syntax);

    public static Dictionary<string, string> Aliases() =>
        RecipeFiles.Lines("effects/names.txt").Select(l => l.Words).ToDictionary(w => w[0], w => w[1]);

    /// <summary>Paints the frame at time t, from 0 to 1, centred at the origin.</summary>
    public void Paint(SKCanvas canvas, float t) => line.Read(() => PaintLayers(canvas, t), Syntax);

    private void PaintLayers(SKCanvas canvas, float t)
    {
        canvas.Save();
        canvas.Scale(Size / (isWide ? WideSpace : LayerSpace));
        foreach (var words in layers)
        {
            var kind = words[0].Split('@');
            var place = kind.Length > 1 ? Array.ConvertAll(kind[1].Split(','), Curves.Number) : [0, 0];
            var delay = place.Length > 3 ? place[3] : 0;
            if (t < delay)
                continue;
            canvas.Save();
            if (isWide)
                Place(canvas, place[0], place[1], place.Length > 2 ? place[2] : 1);
            new Layer(
                canvas, Colours.Hex(words[1]), words.Length > 2 ? int.Parse(words[2]) : 1, words.Length > 3 ? words[3] : "",
                (t - delay) / (1 - delay), Seed(words[0]), lasts).Paint(kind[0]);
            canvas.Restore();
        }
        canvas.Restore();
    }

    /// <summary>Scales a layer around its ground level.</summary>
    private static void Place(SKCanvas canvas, float x, float y, float scale)
    {
        canvas.Translate(x, WideFoot + y);
        canvas.Scale(scale);
        canvas.Translate(0, -Foot);
    }

    private static int Seed(string word) => word.Aggregate(7, (sum, letter) => sum * 31 + letter) & 0xFFFF;
}

namespace Hexbanner.Studio;

/// <summary>
/// Humanoid figures. Names of near parts end in F, of far parts in B. The recipe selects the shapes of torso, head, arms and
/// legs: body=mail defines the torso, and also the arms unless arm= is given.
/// </summary>
public sealed class Biped(Figure figure, Recipe recipe, Proportions build, string? seat = null, Func<int, int>? depth = null)
{
    public enum Stance { Standing, Riding, Grown }

    private const float HipHeight = 61, ShoulderHeight = -46, NeckHeight = -54;

    private static readonly string[] Short =
    [
        "dagger", "cleaver", "ladle", "wand", "pen", "pistol", "orb", "horn", "lute", "bottle", "bomb", "book", "scroll",
        "mug", "sling",
    ];
    private static readonly string[] Poles =
        ["staff", "spear", "crook", "fork", "trident", "shovel", "scythe", "glaive", "harpoon", "totem", "bonestaff"];

    private readonly ShapeBook book = ShapeBook.All;

    public void Add(float x, float y, Stance stance)
    {
        if (stance == Stance.Standing)
            y -= HipHeight * build.Leg;
        Torso(x, y);
        if (stance == Stance.Standing)
        {
            Leg("B", x + 8 * build.Width, y, -7, 20);
            Leg("F", x + 1 - 8 * build.Width, y, 5, 40);
        }
        if (stance == Stance.Riding)
            RidingLeg(x, y);
        Head();
        Back();
        Arm("B", 16, 12);
        Arm("F", -16, 72);
    }

    private Part New(string name, string? parent, float x, float y, float angle, int z, bool keepsAngle = false) =>
        figure.Add(name, parent, x, y, angle, depth?.Invoke(z) ?? z, keepsAngle);

    /// <summary>Draws an entry of the shape book if it exists; some words have no shape of their own.</summary>
    private Part AddShapes(Part part, string kind, string? word, string otherwise = "")
    {
        if (book.Has(kind, word))
            book.Draw(part, kind, word!, recipe);
        else if (otherwise != "")
            book.Draw(part, kind, otherwise, recipe);
        return part;
    }

    private void Torso(float x, float y)
    {
        var torso = New("torso", seat, x, y, build.Stoop, 50);
        AddShapes(torso, "body", recipe["body"], "tunic");
        AddShapes(torso, "neck", recipe["neck"]);
        torso.Scale(build.Width, build.Height);
        if (recipe.Plan is not ("robed" or "ghost"))
            return;
        var skirt = New("skirt", "torso", 0, 0, -build.Stoop, 45);
        AddShapes(skirt, "skirt", recipe.Plan == "ghost" ? "ghost" : recipe["skirt"], recipe["build"] == "lady" ? "gown" : "robe");
        skirt.Scale(build.Width, build.Leg);
    }

    private void Leg(string side, float x, float y, float angle, int z)
    {
        var style = recipe["leg"] ?? "pants";
        var thigh = AddShapes(New("leg" + side, seat, x, y, angle, z), "thigh", style, "pants");
        var shin = AddShapes(New("shin" + side, "leg" + side, 0, 27 * build.Leg, -angle, z + 1), "shin", style, "pants");
        thigh.Scale(build.LegWidth, build.Leg);
        shin.Scale(build.LegWidth, build.Leg);
    }

    private void RidingLeg(float x, float y)
    {
        var style = recipe["leg"] ?? "pants";
        AddShapes(New("thigh", seat, x, y, -58, 58), "thigh", style, "pants");
        AddShapes(New("shin", "thigh", 0, 26, 66, 59), "shin", style, "pants");
    }

    private void Head()
    {
        var head = New("head", "torso", 3 * build.Width, NeckHeight * build.Height, -build.Stoop, 60);
        var kind = recipe["head"] ?? "human";
        AddShapes(head, "hairback", recipe["hair"]);
        AddShapes(head, "head", kind);
        AddShapes(head, "beard", recipe["beard"]);
        head.Scale(build.Head, build.Head);
        var first = figure.Parts.Count;
        Faces.Add(figure, "head", book.Entry("head", kind).Where(ShapeBook.IsAnchor), recipe, head.Depth + 1);
        var top = New("top", "head", 0, 0, 0, 62);
        AddShapes(top, "hair", recipe["hair"]);
        AddShapes(top, "hat", recipe["hat"]);
        foreach (var part in figure.Parts.Skip(first))
            part.Scale(build.Head, build.Head);
    }

    private void Back()
    {
        var shoulder = ShoulderHeight * build.Height;
        switch (recipe["back"])
        {
            case "cape":
                AddShapes(New("cape", "torso", -6 * build.Width, NeckHeight * build.Height, -build.Stoop, 8), "cape", "cloth")
                .Scale(build.Width, build.Height);
                break;
            case "quiver": AddShapes(New("quiver", "torso", -14 * build.Width, -34 * build.Height, -28, 9), "quiver", "arrows"); break;
            case "pack" or "machine":
                AddShapes(New("pack", "torso", -22 * build.Width, -30 * build.Height, 0, 9), "pack",
                recipe["back"] == "pack" ? "travel" : "machine");
                break;
            case { } wing when book.Has("wing", wing): Wing("B", wing, 4, shoulder, 24, 4); Wing("F", wing, -8, shoulder, 0, 10); break;
        }
        if (recipe["tail"] is { } tail)
            AddShapes(New("tail", "torso", -10 * build.Width, 0, 0, 7), "tail", tail);
    }

    private void Wing(string side, string kind, float x, float y, float angle, int z)
    {
        var wing = AddShapes(New("wing" + side, "torso", x * build.Width, y, angle, z), "wing", kind);
        if (side == "B")
            wing.Darken(.2f);
        var size = recipe.Number("wing", 1);
        wing.Scale(size, size);
    }

    private void Arm(string side, float x, int z)
    {
        var near = side == "F";
        var (upper, lower) = near ? NearArm() : FarArm();
        var sleeve = recipe["arm"] ?? recipe["body"];
        var arm = AddShapes(
            New("arm" + side, "torso", x * build.Width, ShoulderHeight * build.Height, upper - build.Stoop, z), "arm",
            sleeve, "cloth");
        AddShapes(arm, "pad", recipe["pad"]).Scale(build.ArmWidth, build.Arm);
        var fore = AddShapes(New("fore" + side, "arm" + side, 0, 24 * build.Arm, lower, z + 2), "fore", sleeve, "cloth");
        if (sleeve is not ("bones" or "rock" or "magma" or "ice" or "brass" or "furry" or "twig"))
            AddShapes(fore, "hand", recipe.Has("glove") ? "any" : "bare");
        fore.Scale(build.ArmWidth, build.Arm);
        if ((near ? recipe["main"] : recipe["off"]) is { } held)
            Held(held, near, z);
        else if (near && HoldsBow)
            AddShapes(New("arrow", "foreF", 0, 26 * build.Arm, 92, z + 1, keepsAngle: true), "weapon", "arrow");
    }

    private bool HoldsBow => recipe["off"] is "bow" or "longbow";

    private (float Upper, float Lower) NearArm()
    {
        if (recipe["main"] is not { } main)
            return (HoldsBow ? 22 : 14, HoldsBow ? -100 : -30);
        return Short.Contains(main) || recipe["hold"] == "forward" ? (12, -84) : (36, -62);
    }

    private (float Upper, float Lower) FarArm() => HoldsBow ? (-66, -18) : recipe["off"] is null ? (-20, -38) : (-30, -50);

    private void Held(string thing, bool near, int z)
    {
        var shield = book.Has("shield", thing);
        var part = New(
            near ? "main" : "off", near ? "foreF" : "foreB", 0, (shield ? 20 : 26) * build.Arm,
            Tilt(thing, near, shield), shield ? z + 3 : z + 1, keepsAngle: true);
        book.Draw(part, shield ? "shield" : "weapon", thing, recipe);
        figure.HoldsBow |= !near && HoldsBow;
        var size = recipe.Number("wsize", recipe.Plan is "brute" or "giant" ? 1.25f : 1) * (recipe.Plan == "machine" ? .82f : 1);
        part.Scale(size, size);
    }

    /// <summary>
    /// The initial angle on the screen: 0 is up, 90 forward. Long objects lean back over the shoulder, away from the face.
    /// </summary>
    private float Tilt(string thing, bool near, bool shield) => thing switch
    {
        _ when shield => 0,
        "bow" or "longbow" or "orb" or "bottle" or "bomb" or "book" or "scroll" or "mug" or "sling" => 0,
        "xbow" or "pistol" => 83,
        "scythe" => -42,
        "lute" => 50,
        _ when near && recipe["hold"] == "forward" => 74,
        _ when Poles.Contains(thing) => near ? -3 : 6,
        _ => near && !Short.Contains(thing) ? -20 : 40,
    };
}

namespace Hexbanner.Studio;

/// <summary>The proportions of a humanoid figure, relative to a soldier.</summary>
public sealed record Proportions(
    float Head, float Width, float Height, float Leg, float LegWidth, float Arm, float ArmWidth, float Stoop)
{
    private static readonly Dictionary<string, Proportions> Plans = new()
    {
        ["biped"] = new(1, 1, 1, 1, 1, 1, 1, 0),
        ["lady"] = new(.97f, .93f, .95f, 1.05f, .84f, .95f, .78f, 0),
        ["small"] = new(1.06f, .82f, .68f, .62f, .9f, .8f, .85f, 4),
        ["stout"] = new(1.08f, 1.18f, .82f, .62f, 1.2f, .86f, 1.2f, 0),
        ["brute"] = new(.92f, 1.62f, 1.28f, .92f, 1.45f, 1.45f, 1.55f, 9),
        ["giant"] = new(.86f, 1.5f, 1.42f, 1.14f, 1.3f, 1.36f, 1.4f, 4),
    };

    public static Proportions Of(string plan, bool lady) =>
        Plans[plan is "small" or "stout" or "brute" or "giant" ? plan : lady ? "lady" : "biped"];

    public Proportions Times(float k) => new(Head * k, Width * k, Height * k, Leg * k, LegWidth * k, Arm * k, ArmWidth * k, Stoop);
}

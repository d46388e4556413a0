namespace Hexbanner.Studio;

/// <summary>The valid keys and values of recipes for creatures, heroes and portraits.</summary>
public static class FigureRules
{
    private static readonly string[] Plans =
    [
        "biped", "small", "stout", "brute", "giant", "robed", "ghost", "beast", "dragon", "hydra", "flyer", "rider",
        "centaur", "machine", "boulder",
    ];

    private static readonly Dictionary<string, Rule> Keys = new()
    {
        ["pal"] = Rules.Words(() => Palette.Names),
        ["c1"] = Rules.Colour,
        ["c2"] = Rules.Colour,
        ["metal"] = Rules.Colour,
        ["trim"] = Rules.Colour,
        ["leather"] = Rules.Colour,
        ["glow"] = Rules.Colour,
        ["skin"] = Rules.Colour,
        ["hairc"] = Rules.Colour,
        ["legc"] = Rules.Colour,
        ["capec"] = Rules.Colour,
        ["wingc"] = Rules.Colour,
        ["mskin"] = Rules.Colour,
        ["mhair"] = Rules.Colour,
        ["head"] = Rules.Drawn("head"),
        ["hat"] = Rules.Drawn("hat"),
        ["hair"] = Rules.Drawn("hair", "hairback"),
        ["beard"] = Rules.Drawn("beard"),
        ["body"] = Rules.Drawn("body"),
        ["arm"] = Rules.Drawn("arm", "body"),
        ["leg"] = Rules.Drawn("thigh", "shin"),
        ["neck"] = Rules.Drawn("neck"),
        ["pad"] = Rules.Drawn("pad"),
        ["skirt"] = Rules.Drawn("skirt"),
        ["main"] = Rules.Drawn("weapon", "shield"),
        ["off"] = Rules.Drawn("weapon", "shield"),
        ["back"] = Rules.Words(() => ["cape", "quiver", "pack", "machine", .. ShapeBook.All.Names("wing")]),
        ["tail"] = Rules.Drawn("tail"),
        ["kind"] = Rules.Drawn("figure"),
        ["mount"] = Rules.Drawn("figure"),
        ["eyes"] = Rules.Words("calm", "angry", "sad", "glow", "patch"),
        ["hold"] = Rules.Words("forward"),
        ["mat"] = Rules.Words("rock", "wood"),
        ["build"] = Rules.Words("man", "lady"),
        ["size"] = Rules.Number,
        ["lift"] = Rules.Number,
        ["wing"] = Rules.Number,
        ["wsize"] = Rules.Number,
        ["plume"] = Rules.Any,
        ["nostrap"] = Rules.Any,
        ["collar"] = Rules.Any,
        ["sash"] = Rules.Any,
        ["horned"] = Rules.Any,
        ["glove"] = Rules.Any,
        ["barehead"] = Rules.Any,
        ["plain"] = Rules.Any,
        ["covered"] = Rules.Any,
    };

    /// <summary>"of who=X" shows another character.</summary>
    private static readonly Dictionary<string, Rule> Other = new() { ["who"] = Rules.Words(() => Creatures.Names) };

    public static void Check(Recipe recipe) => recipe.Line!.Read(() =>
    {
        if (recipe.Plan == "of")
            Rules.Check(recipe, Other);
        else if (Plans.Contains(recipe.Plan))
            Rules.Check(recipe, Keys);
        else
            throw RecipeError.Unknown("plan", recipe.Plan, Plans);
    }, "Name plan key=value ...");
}

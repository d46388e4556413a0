namespace Hexbanner.Studio;

/// <summary>An error in a recipe. The build reports it with file and line.</summary>
public sealed class RecipeError(string message) : Exception(message)
{
    public RecipeLine? Line { get; init; }

    public static RecipeError Unknown(string what, string word, IEnumerable<string> allowed) =>
        new($"no {what} \"{word}\"; allowed: {string.Join(", ", allowed)}");

    /// <summary>The format of compiler errors, so that editors can jump to the line.</summary>
    public override string ToString() =>
        Line is null ? $"{StudioPaths.Recipes}: error RECIPE: {Message}" : $"{Line.Path}({Line.Number}): error RECIPE: {Message}";
}

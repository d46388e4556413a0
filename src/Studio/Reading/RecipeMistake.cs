namespace Hexbanner.Studio;

/// <summary>Something in a recipe that the studio can't draw. The build shows it with file and line.</summary>
public sealed class RecipeMistake(string message) : Exception(message)
{
    public RecipeLine? Line { get; init; }

    public static RecipeMistake Unknown(string what, string word, IEnumerable<string> allowed) =>
        new($"no {what} \"{word}\"; allowed: {string.Join(", ", allowed)}");

    /// <summary>The form in which build tools expect errors, so that editors jump to the line.</summary>
    public override string ToString() =>
        Line is null ? $"{Places.Recipes}: error RECIPE: {Message}" : $"{Line.Path}({Line.Number}): error RECIPE: {Message}";
}

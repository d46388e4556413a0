namespace Hexbanner.Studio;

/// <summary>A line of a recipe with its position.</summary>
public sealed record RecipeLine(string Path, int Number, string Text)
{
    public string[] Words => Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Converts exceptions into errors for this line, unless they already refer to a nested one.</summary>
    public T Read<T>(Func<T> read, string allowed)
    {
        try
        {
            return read();
        }
        catch (RecipeError error) when (error.Line is null)
        {
            throw new RecipeError(error.Message) { Line = this };
        }
        catch (Exception e)
            when (e is FormatException or OverflowException or IndexOutOfRangeException
            or ArgumentOutOfRangeException or InvalidOperationException)
        {
            throw new RecipeError($"can't read \"{Text}\"; allowed: {allowed}") { Line = this };
        }
    }

    public void Read(Action read, string allowed) => Read<object?>(() =>
    {
        read();
        return null;
    }, allowed);
}

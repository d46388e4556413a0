namespace Hexbanner.Studio;

/// <summary>A line of a recipe and where it stands.</summary>
public sealed record RecipeLine(string Path, int Number, string Text)
{
    public string[] Words => Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whatever goes wrong inside is a mistake in this line, unless it is known to be one in a line further inside.</summary>
    public T Read<T>(Func<T> read, string allowed)
    {
        try
        {
            return read();
        }
        catch (RecipeMistake mistake) when (mistake.Line is null)
        {
            throw new RecipeMistake(mistake.Message) { Line = this };
        }
        catch (Exception e)
            when (e is FormatException or OverflowException or IndexOutOfRangeException
            or ArgumentOutOfRangeException or InvalidOperationException)
        {
            throw new RecipeMistake($"can't read \"{Text}\"; allowed: {allowed}") { Line = this };
        }
    }

    public void Read(Action read, string allowed) => Read<object?>(() =>
    {
        read();
        return null;
    }, allowed);
}

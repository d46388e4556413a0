/*
 * Checks that the storage brings folder names into one form and keeps each document in its own
 * file by name. Writing, reading and deleting report success through their result instead of
 * throwing.
 */
namespace Hexbanner.Tests;

public sealed class FileStorageTests : GameTest
{
    [Theory]
    [InlineData("", "")]
    [InlineData(" C:\\Saves\\Old ", "C:/Saves/Old/")]
    [InlineData("/saves/", "/saves/")]
    public void Folders_end_with_a_slash(string given, string expected) =>
        Assert.Equal(expected, new FileStorage(given).saveDirectory);

    [Fact]
    public void Documents_are_kept_by_name()
    {
        var storage = new FileStorage(App.saveFolder);
        static void Write(string text, JsonWriter writer) => writer.Write(text);
        Assert.False(storage.Write("", Write, "nothing").IsSuccess);
        Assert.True(storage.Write("a", Write, "Мира").IsSuccess);
        // The text must not be readable in the file itself. The new storage object below then
        // proves that it comes back from the disk and not from memory.
        Assert.DoesNotContain("Мира", File.ReadAllText(Path.Combine(App.saveFolder, "a.dat")), StringComparison.Ordinal);
        using (var read = new FileStorage(App.saveFolder).Read("a"))
            Assert.Equal("Мира", JValue.ReadJson(read.Data!).String());
        Assert.Equal((false, null), (storage.Read("b").IsSuccess, storage.Read("b").Data));
        // Deleting succeeds even when the document is already gone, whereas reading it fails.
        Assert.True(storage.Delete("a").IsSuccess && storage.Delete("a").IsSuccess);
        Assert.False(storage.Read("a").IsSuccess);
    }
}

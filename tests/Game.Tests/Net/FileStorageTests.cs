/*
 * Checks how FileStorage normalises its folder, and what comes back for a document that was
 * written, deleted, never written or damaged. The tests use real files in App.saveFolder. The last
 * one builds an encrypted file itself with a known key, because its text has to contain bytes that
 * a writer wouldn't produce.
 */
using System.Text;

namespace Hexbanner.Tests;

public class FileStorageTests : GameTest
{
    /// <summary>
    /// Outer spaces are cut, backslashes become slashes, and a slash is added only where none is.
    /// An empty folder stays empty.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData(" C:\\Saves\\Old ", "C:/Saves/Old/")]
    [InlineData("/saves/", "/saves/")]
    public void FoldersEndWithASlash(string given, string expected) =>
        Assert.Equal(expected, new FileStorage(given).saveDirectory);

    [Fact]
    public void DocumentsAreKeptByName()
    {
        var storage = new FileStorage(App.saveFolder);
        static void Write(string text, JsonWriter writer) => writer.Write(text);
        Assert.False(storage.Write("", Write, "nothing").IsSuccess);
        Assert.True(storage.Write("a", Write, "Мира").IsSuccess);
        Assert.DoesNotContain("Мира", File.ReadAllText(Path.Combine(App.saveFolder, "a.dat")), StringComparison.Ordinal);
        // A second storage reads the document, so nothing can come from the memory of the first.
        using (var read = new FileStorage(App.saveFolder).Read("a"))
            Assert.Equal("Мира", JValue.ReadJson(read.Data!).String());
        Assert.Equal((false, null), (storage.Read("b").IsSuccess, storage.Read("b").Data));
        // The second call finds no file and still succeeds, because the document is gone either
        // way.
        Assert.True(storage.Delete("a").IsSuccess && storage.Delete("a").IsSuccess);
        Assert.False(storage.Read("a").IsSuccess);
    }

    /// <summary>A document with one invalid character.</summary>
    [Theory]
    [InlineData(new byte[] { 0xC3, 0xA9 }, "é")]
    [InlineData(new byte[] { 0xC3 }, null)]
    [InlineData(new byte[] { 7 }, null)]
    public void AnInvalidUtf8CharacterInASaveIsAnError(byte[] letter, string? expected)
    {
        byte[] key = [1, 2, 3, 4, 5, 6, 7, 8];
        // The stored value has two halves, the key and the second argument of Encrypt. Both are
        // the same eight bytes here.
        ProtectedStore.SetString("Saves.Key", Convert.ToBase64String([.. key, .. key]));
        // The quotes make the letter a JSON string. 0xC3 needs a following byte, so alone it is
        // incomplete UTF-8, and 7 is a control character, which JSON doesn't allow unescaped.
        byte[] text = [.. Encoding.UTF8.Preamble, (byte)'"', .. letter, (byte)'"'];
        File.WriteAllBytes(Path.Combine(App.saveFolder, "a.dat"), new Des(key).Encrypt(text, key));
        using var read = new FileStorage(App.saveFolder).Read("a");
        if (expected is null)
            Assert.ThrowsAny<Exception>(() => JValue.ReadJson(read.Data!));
        else
            Assert.Equal(expected, JValue.ReadJson(read.Data!).String());
    }
}

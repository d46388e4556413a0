/*
 * Keeps each JSON document as one enciphered file in the save directory, and SaveManager reads,
 * writes, moves and deletes its saves through it. One cipher, resolved at first use, serves reads
 * and writes: from the server configuration if that has a key and vector, else from a random pair
 * in ProtectedStore. A write passes from the JsonWriter through the cipher to AtomicFile. A read
 * fetches the bytes at once but deciphers them only when Data is asked for.
 */
using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>
/// Stores each document in an encrypted file, so that players don't edit it casually. All calls are synchronous, and a crash
/// leaves either the old or the new file.
/// </summary>
public sealed class FileStorage(string saveDirectory) : SaveStorage
{
    private const string KeyEntry = "Saves.Key", Extension = ".dat";

    private readonly Lazy<TextCipher> des = new(() => FindCipherOfServer() ?? FindCipherOfDevice());
    /// <summary>
    /// Shared by all writes and cleared before each, so a writer callback must not call Write on
    /// the same storage.
    /// </summary>
    private readonly JsonWriter json = new();

    /// <summary>
    /// The initializer takes the constructor parameter, but the methods see this property, whose
    /// value PathOf can put directly before a name.
    /// </summary>
    public string saveDirectory { get; } = Normalize(saveDirectory);

    public override SaveStorageReadResult Read(string name) => new ReadResult(des, name == "" ? "" : PathOf(name));

    public override SaveStorageWriteResult Write<T>(string name, Action<T, JsonWriter> writer, T data)
    {
        if (name == "")
            return new WriteResult(false);
        try
        {
            // This comes before ProtectedStore.Save because it may create the device key, which
            // that call then has to persist.
            var cipher = des.Value;
            // Without the key of the device, the file couldn't be read after the next start.
            if (!ProtectedStore.Save())
                return new WriteResult(false);
            json.Clear();
            writer(data, json);
            AtomicFile.Write(PathOf(name), cipher.Encipher(json.utf8), isSecret: true);
            return new WriteResult(true);
        }
        catch (Exception error)
        {
            Log.Warning($"\"{PathOf(name)}\" could not be written: {error.Message}");
            return new WriteResult(false);
        }
    }

    public override SaveStorageWriteResult Delete(string name)
    {
        if (name != "" && Directory.Exists(saveDirectory))
            AtomicFile.Delete(PathOf(name));
        return new WriteResult(true);
    }

    /// <summary>The names of all documents that begin like this.</summary>
    public IEnumerable<string> Find(string beginning) => !Directory.Exists(saveDirectory) ? [] : Directory
        .GetFiles(saveDirectory, $"{beginning}*{Extension}*").Select(file => Path.GetFileName(file))
        .Select(file => file[..file.LastIndexOf(Extension, StringComparison.Ordinal)]).Distinct();

    private static TextCipher? FindCipherOfServer() =>
        GameServerConfig.FindKey("saveKey") is { } key && GameServerConfig.FindKey("saveVector") is { } vector ? new TextCipher(key, vector) : null;

    /// <summary>For servers without a key: a random one is generated and stored on this device.</summary>
    private static TextCipher FindCipherOfDevice()
    {
        // An entry that is missing or has another length is replaced, after which files enciphered
        // with the former pair can't be read.
        if (GameServerConfig.DecodeKey(ProtectedStore.GetString(KeyEntry)) is not { Length: 2 * Des.BlockBytes } both)
        {
            both = RandomNumberGenerator.GetBytes(2 * Des.BlockBytes);
            ProtectedStore.SetString(KeyEntry, Convert.ToBase64String(both));
        }
        // The first half is the key, the second the vector; swapping them would make existing
        // files unreadable.
        return new TextCipher(both[..Des.BlockBytes], both[Des.BlockBytes..]);
    }

    private string PathOf(string name) => saveDirectory + name + Extension;

    private static string Normalize(string directory)
    {
        var path = directory.Trim().Replace('\\', '/');
        // "C:\Saves" becomes "C:/Saves/", while an empty path stays empty, since a slash would
        // turn it into the root.
        return path == "" || path.EndsWith('/') ? path : path + "/";
    }

    public sealed class ReadResult : SaveStorageReadResult
    {
        private readonly Lazy<TextCipher> des;
        private readonly string? path;
        private readonly byte[]? bytes;
        private JsonTokenizer? data;

        internal ReadResult(Lazy<TextCipher> des, string path)
        {
            this.des = des;
            this.path = AtomicFile.Find(path);
            bytes = this.path is null ? null : AtomicFile.Read(this.path);
        }

        public override bool IsCompleted => true;
        /// <summary>
        /// Stays true after SetAside, because the bytes are kept; StoredResult.Process relies on
        /// that to try the previous version.
        /// </summary>
        public override bool IsSuccess => bytes is not null;
        /// <summary>
        /// Deciphering errors surface here, inside the try block of StoredResult.TryRead, and not
        /// when the result is created.
        /// </summary>
        public override JsonTokenizer? Data => data ??= bytes is null ? null : new JsonTokenizer(Decipher(bytes));

        private string Decipher(byte[] text)
        {
            try
            {
                return des.Value.Decipher(text);
            }
            catch (Exception error) when (error is CryptographicException or DecoderFallbackException && ProtectedStore.Has(KeyEntry))
            {
                // The file may be older than the key of the server.
                return FindCipherOfDevice().Decipher(text);
            }
        }

        public override void SetAside(string reason)
        {
            if (path is not null)
                AtomicFile.SetAside(path, reason);
        }
    }

    public sealed class WriteResult(bool isSuccess) : SaveStorageWriteResult
    {
        public override bool IsCompleted => true;
        public override bool IsSuccess => isSuccess;
    }
}

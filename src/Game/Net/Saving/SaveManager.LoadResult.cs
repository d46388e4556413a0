namespace Hexbanner;

public sealed partial class SaveManager
{
    /// <summary>
    /// Loads a document from the storage. If it can't be read, the previous version is loaded instead.
    /// </summary>
    /// <param name="lost">The notice for the player if no version can be read.</param>
    private abstract class StoredResult(string name, string lost) : ISaveManagerResult
    {
        private const int Versions = 2;

        protected SaveStorageReadResult Reader = current.fileStorage.Read(name);
        private int damaged;

        public bool IsCompleted { get; private set; }
        public bool IsSuccessful { get; private set; }

        /// <summary>True when loading has finished, successfully or not.</summary>
        public bool Process()
        {
            if (!Reader.IsCompleted)
                return false;
            using (Reader)
                IsSuccessful = Reader.IsSuccess && TryRead();
            if (!IsSuccessful && Reader.IsSuccess && damaged < Versions)
            {
                Reader = current.fileStorage.Read(name);
                return Process();
            }
            if (damaged > 0)
                SaveNotice.Show(IsSuccessful ? "SaveNotice.OlderSave" : lost);
            return IsCompleted = true;
        }

        /// <summary>Discards a document that was read but can't be used. True if an older version was loaded instead.</summary>
        protected bool Reject(string reason)
        {
            SetAside(reason);
            Reader = current.fileStorage.Read(name);
            if (damaged < Versions && Process() && IsSuccessful)
                return true;
            SaveNotice.Show(lost);
            return false;
        }

        private void SetAside(string reason)
        {
            Reader.SetAside(reason);
            damaged++;
        }

        protected abstract void Read(JObject document);

        private bool TryRead()
        {
            try
            {
                Read(JValue.ReadJson(Reader.Data!) as JObject ?? throw new FormatException("It holds no object."));
                return true;
            }
            catch (Exception error) when (!IsOfSystem(error))
            {
                SetAside(error.Message);
                return false;
            }
        }

        /// <summary>Such errors, like a key that can't be read at the moment, say nothing about the document.</summary>
        private static bool IsOfSystem(Exception error) =>
            error is IOException or UnauthorizedAccessException or OutOfMemoryException or TypeInitializationException or TypeLoadException;
    }

    private sealed class LoadCacheResult(string name, PlayerCache cache) : StoredResult(name, SaveNotice.NoAccount)
    {
        protected override void Read(JObject document)
        {
            cache.Reset();
            try
            {
                cache.FromJson(document);
            }
            catch
            {
                // Don't keep an account that was read only partly.
                cache.Reset();
                throw;
            }
        }
    }

    private sealed class LoadResult(string name) : StoredResult(name, "SaveNotice.NoSave"), ISaveManagerLoadResult
    {
        private JObject? Save;
        private DateTime lastTimeSaveUtc;
        private SaveStamp known;
        private string? Log;
        private JValue? ConsumedParcels;
        private JValue? OffersEnded;
        private int stars;
        private bool IsImportant;

        public string SessionToken { get; private set; } = "";

        /// <summary>The whole file, to move it.</summary>
        public JObject Document { get; private set; } = new();

        public int UserId => Save.Int("userId");

        /// <summary>How the player signs in, if he has signed out: see <see cref="EmailRegisterProvider.DescribeOwner"/>.</summary>
        public JObject? Owner
        {
            get => Document.Object("owner");
            set => Document["owner"] = value;
        }

        public SaveStamp stamp => SaveStamp.Of(Save);

        /// <summary>Whether the server has all of it.</summary>
        public bool IsReceived => Document.Bool("isReceived");

        public int Level => Save?.Value("level") is JNumber level ? level.ToInt() : 0;

        public bool HasData => Level > 0;

        public bool CheckImportant() =>
            IsImportant || !string.IsNullOrWhiteSpace(Log) || ConsumedParcels is not null || OffersEnded is not null || stars > 0
            || Save.Value("exchangeOperations") is not null;

        /// <summary>
        /// Whether this save is a later state of the server's copy, or the same. That copy is then either the last one that the server has
        /// confirmed, or an older backup, or one that was sent from here without a reply.
        /// </summary>
        public bool Continues(SaveStamp serverCopy) =>
            !serverCopy.IsLaterThan(known) || serverCopy == stamp || (IsFromHere(serverCopy) && !serverCopy.IsLaterThan(stamp));

        /// <summary>Whether the installation that wrote this save has also written the server's copy.</summary>
        public bool IsFromHere(SaveStamp serverCopy) => serverCopy.installation is { } writer && writer == stamp.installation;

        public PlayerReadResult RecoverPlayer(Player player, RemoteRequestUnsecure? request)
        {
            var check = Player.CheckJson(Save);
            if (check != PlayerReadResult.OK)
                return check;
            try
            {
                player.ReadJson(Save!, out var timestampUtc);
                player.CatchUp(timestampUtc);
            }
            catch (Exception error)
            {
                if (!Reject(error.Message))
                    throw;
                return RecoverPlayer(player, request);
            }
            // It lies in the future if the clock was ahead.
            player.lastTimeSaveUtc = lastTimeSaveUtc < Clock.utcNow ? lastTimeSaveUtc : Clock.utcNow;
            player.serverCopy = known;
            player.LogRecover(Log);
            player.ConsumedParcelsRecover(ConsumedParcels);
            player.offers.DumpRecover(OffersEnded);
            player.StarsDumpRecover(stars);
            player.IsImportantDumpRecover(IsImportant);
            return PlayerReadResult.OK;
        }

        protected override void Read(JObject document)
        {
            Document = document;
            SessionToken = document.String("session") ?? "";
            Save = document.Object("save");
            lastTimeSaveUtc = document.DateTimeUtc("lastTimeSaveUtc", Clock.utcNow);
            known = SaveStamp.Of(document.Object("serverCopy"));
            Log = document.String("log");
            ConsumedParcels = document.Value("consumedParcels");
            OffersEnded = document.Value("offers");
            stars = document.Int("stars");
            IsImportant = document.Bool("isImportant");
            // Older files store the operations beside the save.
            if (Save is not null && document.Value("exchangeOperations") is JObject older
                && older.Value("exchangeOperations") is JArray operations)
                Save["exchangeOperations"] = operations;
        }
    }

    /// <summary>Wraps the result of the storage.</summary>
    private sealed class CompletableOperationResult(SaveStorageWriteResult result) : ISaveManagerResult
    {
        public bool IsCompleted => result.IsCompleted;
        public bool IsSuccessful => result.IsSuccess;
    }
}

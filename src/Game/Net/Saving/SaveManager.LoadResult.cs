namespace Hexbanner;

public sealed partial class SaveManager
{
    /// <summary>A document of the storage that is read as soon as it is there.</summary>
    private abstract class StoredResult(SaveStorageReadResult reader) : ISaveManagerResult
    {
        protected readonly SaveStorageReadResult Reader = reader;

        public bool IsCompleted { get; private set; }
        public bool IsSuccessful { get; private set; }

        /// <summary>True when it is finished.</summary>
        public bool Process()
        {
            if (!Reader.IsCompleted)
                return false;
            using (Reader)
                if (Reader.IsSuccess)
                    TryRead();
            return IsCompleted = true;
        }

        protected abstract void Read(JObject document);

        private void TryRead()
        {
            try
            {
                Read(JValue.ReadJson(Reader.Data!) as JObject ?? throw new FormatException("It holds no object."));
                IsSuccessful = true;
            }
            catch (Exception error)
            {
                Reader.SetAside(error.Message);
            }
        }
    }

    private sealed class LoadCacheResult(SaveStorageReadResult reader, PlayerCache cache) : StoredResult(reader)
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
                // Half an account is worse than none.
                cache.Reset();
                throw;
            }
        }
    }

    private sealed class LoadResult(SaveStorageReadResult reader) : StoredResult(reader), ISaveManagerLoadResult
    {
        private JObject? Save;
        private DateTime lastTimeSaveUtc;
        private string? Log;
        private JValue? ConsumedParcels;
        private JValue? OffersEnded;
        private int stars;
        private bool IsImportant;

        public string SessionToken { get; private set; } = "";

        public bool HasData => Save?.Value("level") is JNumber level && level.ToInt() > 0;

        public bool CheckImportant() =>
            IsImportant || !string.IsNullOrWhiteSpace(Log) || ConsumedParcels is not null || OffersEnded is not null || stars > 0
            || Save.Value("exchangeOperations") is not null;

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
                Reader.SetAside(error.Message);
                throw;
            }
            player.lastTimeSaveUtc = lastTimeSaveUtc;
            player.LogRecover(Log);
            player.ConsumedParcelsRecover(ConsumedParcels);
            player.offers.DumpRecover(OffersEnded);
            player.StarsDumpRecover(stars);
            player.IsImportantDumpRecover(IsImportant);
            return PlayerReadResult.OK;
        }

        protected override void Read(JObject document)
        {
            SessionToken = document.String("session") ?? "";
            Save = document.Object("save");
            lastTimeSaveUtc = document.DateTimeUtc("lastTimeSaveUtc", Clock.utcNow);
            Log = document.String("log");
            ConsumedParcels = document.Value("consumedParcels");
            OffersEnded = document.Value("offers");
            stars = document.Int("stars");
            IsImportant = document.Bool("isImportant");
            // Older files keep the operations beside the save.
            if (Save is not null && document.Value("exchangeOperations") is JObject older
                && older.Value("exchangeOperations") is JArray operations)
                Save["exchangeOperations"] = operations;
        }
    }

    /// <summary>Says what the storage says.</summary>
    private sealed class StorageResult(SaveStorageWriteResult result) : ISaveManagerResult
    {
        public bool IsCompleted => result.IsCompleted;
        public bool IsSuccessful => result.IsSuccess;
    }
}

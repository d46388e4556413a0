namespace Hexbanner;

public sealed partial class SaveManager
{
    /// <summary>A snapshot of the player that is being saved to disk and sent to the server.</summary>
    private sealed class SaveResult : ISaveManagerSaveResult
    {
        public string SessionToken = "";
        public JObject Save = new();

        /// <summary>
        /// <see cref="Save"/> serialized at once, because it shares objects with the player, who may change while the save is
        /// pending.
        /// </summary>
        public readonly JsonWriter saveText = new();

        public JObject Extra = new();
        public JValue Cache = new JObject();
        public DateTime lastTimeSaveUtc;
        public SaveStamp serverCopy;

        /// <summary>Whether the server has this save, so that deleting the file loses nothing.</summary>
        public bool isReceived;
        public bool isLocalSave;

        // These are sent with every save until the server has received one. The cookies tell whether more was added since.
        public string? Log;
        public int LogCookie;
        public JValue? ConsumedParcels;
        public int ConsumedParcelsCookie;
        public JValue? OffersEnded;
        public int OffersEndedCookie;
        public bool IsImportant;

        public bool IsCompleted { get; set; }
        public bool IsSuccessful { get; set; }
        public SaveManagerSaveResultStatus Status { get; set; }

        public int stars => Extra.Int("stars");

        public void Take(Player player, bool isLocal)
        {
            SessionToken = Remote.remoteSessionToken!;
            SaveStamp.Renew(player);
            Save = player.WriteJson();
            saveText.Clear();
            JValue.WriteJson(Save, saveText);
            Extra = player.WriteExtraJson();
            Cache = player.cache.ToJson();
            lastTimeSaveUtc = player.lastTimeSaveUtc;
            serverCopy = player.serverCopy;
            Log = player.LogDump(out LogCookie);
            ConsumedParcels = player.ConsumedParcelsDump(out ConsumedParcelsCookie);
            OffersEnded = player.offers.DumpSave(out OffersEndedCookie);
            IsImportant = player.IsImportantDump();
            isLocalSave = isLocal;
        }

        /// <summary>Whether the save has to be sent to the server.</summary>
        public bool CheckImportant() =>
            IsImportant || !string.IsNullOrEmpty(Log) || ConsumedParcels is not null || OffersEnded is not null || stars > 0
            || Save.Value("exchangeOperations") is not null;

        /// <summary>
        /// Called when the server has received the save. Removes from the player what was sent, but not what was added since.
        /// </summary>
        public void OnServerReceived(Player player, DateTime time, SaveResult? next)
        {
            player.LogDumpClear(LogCookie);
            player.ConsumedParcelsDumpClear(ConsumedParcelsCookie);
            player.offers.DumpClear(OffersEndedCookie);
            player.ReportsDumpClear(Save);
            player.StarsDumpClear(stars);
            player.serverCopy = serverCopy = SaveStamp.Of(Save);
            isReceived = true;
            if (next is null)
                player.IsImportantDumpClear();
            else
            {
                next.DeductStars(stars);
                next.lastTimeSaveUtc = time;
                next.serverCopy = serverCopy;
            }
            Log = null;
            ConsumedParcels = null;
            OffersEnded = null;
            IsImportant = false;
            DeductStars(stars);
            player.lastTimeSaveUtc = lastTimeSaveUtc = time;
        }

        private void DeductStars(int received)
        {
            if (stars > received)
                Extra["stars"] = stars - received;
            else
                Extra.Remove("stars");
        }

        public void WriteJson(JsonWriter writer)
        {
            writer.WriteObjectStart();
            Write("session", SessionToken);
            writer.WritePropertyName("save");
            writer.WriteReady(saveText.utf8);
            Write("lastTimeSaveUtc", lastTimeSaveUtc);
            Write("serverCopy", serverCopy.ToJson());
            if (isReceived)
                Write("isReceived", true);
            if (!string.IsNullOrEmpty(Log))
                Write("log", Log);
            if (ConsumedParcels is not null)
                Write("consumedParcels", ConsumedParcels);
            if (OffersEnded is not null)
                Write("offers", OffersEnded);
            if (stars > 0)
                Write("stars", stars);
            if (IsImportant)
                Write("isImportant", true);
            writer.WriteObjectEnd();

            void Write(string key, JValue? value)
            {
                writer.WritePropertyName(key);
                JValue.WriteJson(value, writer);
            }
        }
    }
}

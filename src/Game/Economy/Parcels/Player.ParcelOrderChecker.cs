/*
 * Lets whoever started a purchase follow its parcel: Player.ScanParcels hands out the checker, and
 * Player updates its status and results. The count starts at 1 for the first holder, and each
 * Retain needs its own Release.
 */
namespace Hexbanner;

/// <summary>Tracks the parcel of a purchase.</summary>
public interface IParcelOrderChecker : IRefCountObject
{
    ParcelOrderStatus status { get; }

    /// <summary>The received goods; null before the parcel has arrived.</summary>
    List<ParcelConsumedResult>? results { get; }
}

public sealed partial class Player
{
    public sealed class ParcelOrderChecker(string orderId, Dictionary<string, ParcelOrderChecker> storage) : IParcelOrderChecker
    {
        private int _refCount = 1;

        public ParcelOrderStatus status { get; set; } = ParcelOrderStatus.Pending;
        public List<ParcelConsumedResult>? results { get; set; }

        public IRefCountObject Retain()
        {
            _refCount++;
            return this;
        }

        public void Release()
        {
            // The storage may have dropped this checker and hold a newer one for the same order,
            // which must stay.
            if (--_refCount == 0 && storage.GetValueOrDefault(orderId) == this)
                storage.Remove(orderId);
        }
    }
}

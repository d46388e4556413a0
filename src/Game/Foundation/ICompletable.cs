namespace Hexbanner;

/// <summary>Something that takes a while; asked once a frame.</summary>
public interface ICompletable
{
    bool IsCompleted { get; }

    /// <summary>Holds a meaning only when it is completed.</summary>
    bool IsSuccess { get; }
}

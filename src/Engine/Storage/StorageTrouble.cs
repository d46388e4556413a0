namespace Hexbanner.Engine;

/// <summary>Why a file or folder can't be used at the moment, although nothing is damaged.</summary>
public enum StorageTrouble
{
    Unknown,
    DiskFull,

    /// <summary>Nobody may write there.</summary>
    ReadOnly,

    /// <summary>Another program uses it.</summary>
    InUse,

    /// <summary>It was written by a newer version of this program.</summary>
    Newer,

    /// <summary>It is damaged after all, and there is no copy of it.</summary>
    Damaged,
}

public static class StorageTroubles
{
    /// <summary>Error codes of Windows, Linux and macOS.</summary>
    private static readonly int[]
        full = [unchecked((int)0x80070070), unchecked((int)0x80070027), 28, 122, 69],
        inUse = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35],
        readOnly = [unchecked((int)0x80070013), 30];

    public static StorageTrouble Of(Exception error) => error switch
    {
        UnauthorizedAccessException => StorageTrouble.ReadOnly,
        IOException when full.Contains(error.HResult) => StorageTrouble.DiskFull,
        IOException when inUse.Contains(error.HResult) => StorageTrouble.InUse,
        IOException when readOnly.Contains(error.HResult) => StorageTrouble.ReadOnly,
        _ => StorageTrouble.Unknown,
    };
}

namespace Hexbanner.Studio;

/// <summary>Lets one process at a time through. It ends with the process, also when that is stopped.</summary>
internal static class FileLock
{
    public static IDisposable Wait(string file)
    {
        while (true)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(file))
            {
                Thread.Sleep(50);
            }
        }
    }
}

namespace Hexbanner.Studio;

/// <summary>A lock between processes. It is released at the end of the process, even when that is killed.</summary>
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

using System.Collections;

namespace Hexbanner;

public partial class LoadingPopup
{
    /// <summary>Shows a text while the server works on a request, also when that takes no time at all.</summary>
    /// <param name="waitTime">Seconds until the text appears.</param>
    public static IEnumerator WaitFor(RemoteRequest request, string? message, float waitTime)
    {
        var loading = Create(message, waitTime, minimumShowTime: 1);
        try
        {
            yield return request;
        }
        finally
        {
            if (loading != null)
                loading.Close();
        }
        yield return Utilities.WaitForPopup(loading);
    }
}

using System.Collections;

namespace Hexbanner;

public partial class LoadingPopup
{
    /// <summary>Shows a text while a request is under way. One that ends before the text appears shows nothing.</summary>
    /// <param name="waitTime">Seconds until the text appears.</param>
    public static IEnumerator WaitFor(IWaitable request, string? message, float waitTime)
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

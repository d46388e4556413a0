/*
 * Asks the account's provider for a photo and fades it in from a ready texture or by download; if
 * the reply fails, the hero's portrait and the cached name stay.
 */
using System.Collections;

namespace Hexbanner;

// The player's photo from his social network, or his hero's portrait.
public sealed partial class SocialPopup
{
    public WebPicture _userPhoto;
    public FigureView hero;

    private IEnumerator LoadPhoto()
    {
        var photo = provider.GetPhotoUser(this);
        yield return photo;
        if (!photo.IsSuccessful)
            yield break;
        // Once the variable is set, the network's name no longer replaces the cached one.
        if (photo.name != "" && !Player.current.variables.Bool(NicknameChanged))
            ShowName(photo.name);
        if (photo.texture != null)
            _userPhoto.Show(photo.texture);
        else
            yield return _userPhoto.Load(photo.imageUrl);
    }
}

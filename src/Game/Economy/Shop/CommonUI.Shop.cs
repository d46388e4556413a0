/*
 * Adds the method to CommonUI that makes the market popup, Shop2Popup.
 */
namespace Hexbanner;

public sealed partial class CommonUI
{
    public Shop2Popup MakeShop2Popup() => Make<Shop2Popup>();
}

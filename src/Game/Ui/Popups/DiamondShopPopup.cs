namespace Hexbanner;

public partial class DiamondShopPopup : Popup;

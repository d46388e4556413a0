namespace Hexbanner;

public partial class ClipProjectile : ProjectileBase;

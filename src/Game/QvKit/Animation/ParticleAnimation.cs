namespace Hexbanner;

public partial class ParticleAnimation : AnimationBase;

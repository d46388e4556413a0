namespace Hexbanner;

/// <summary>The visual of a projectile.</summary>
public class ProjectileBase : Component
{
    public virtual void Show() { }

    public virtual void Hide() { }

    public virtual void SetAnimation(string name) { }

    /// <summary>It was hidden, but parts of it are still fading out.</summary>
    public virtual bool isHiding => false;
}

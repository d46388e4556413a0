namespace Hexbanner;

/// <summary>The picture of something that flies.</summary>
public class ProjectileBase : Component
{
    public virtual void Show() { }

    public virtual void Hide() { }

    public virtual void SetAnimation(string name) { }

    /// <summary>It is hidden, but something of it can still be seen.</summary>
    public virtual bool isHiding => false;
}

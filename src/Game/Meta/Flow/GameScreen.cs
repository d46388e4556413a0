namespace Hexbanner;

/// <summary>The main component of a scene, available to all code as <see cref="current"/>.</summary>
public abstract class GameScreen : Component
{
    private static GameScreen? s_current;

    private bool awaken;

    /// <summary>The screen of the loaded scene; null if it has none.</summary>
    public static GameScreen? current
    {
        get
        {
            if (s_current != null)
                return s_current;
            // Another component of the scene may need the screen before it was initialized.
            var found = FindObjectOfType<GameScreen>();
            if (found != null)
                found.Awaken();
            return found;
        }
        set => s_current = value;
    }

    protected override void WhenCreated() => Awaken();

    protected override void WhenDestroyed()
    {
        // The screen of the next scene may already exist.
        if (s_current != this)
            return;
        s_current = null;
        DoDestroy();
    }

    protected virtual void DoAwake() { }
    protected virtual void DoDestroy() { }

    private void Awaken()
    {
        if (awaken)
            return;
        awaken = true;
        s_current = this;
        DoAwake();
    }
}

namespace Hexbanner;

/// <summary>The main component of a scene, to be reached from anywhere.</summary>
public abstract class GameScreen : Component
{
    private static GameScreen? s_current;

    private bool awaken;

    /// <summary>That of the loaded scene; null when the scene has none.</summary>
    public static GameScreen? current
    {
        get
        {
            if (s_current != null)
                return s_current;
            // Somebody of the same scene may ask before the screen's own turn comes.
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
        // The next scene's screen may be there already.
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

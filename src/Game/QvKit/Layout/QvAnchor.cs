namespace Hexbanner;

public enum QvAnchorHorizontal { None, Left, Right, Center, CenterAsOrthographicSize }

public enum QvAnchorVertical { None, Top, Bottom, Center }

/// <summary>Keeps an object's distance to an edge of the screen when the window isn't the reference screen.</summary>
public class QvAnchor : Component
{
    public QvAnchorHorizontal horizontal;
    public QvAnchorVertical vertical;

    /// <summary>Waits for the first frame instead of moving the object when it is created.</summary>
    public bool applyOnStart;

    public void Apply() => throw new NotImplementedException();
}

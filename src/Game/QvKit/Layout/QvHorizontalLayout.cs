namespace Hexbanner;

/// <summary>Lines the children of its object up in a row.</summary>
public class QvHorizontalLayout : Component
{
    /// <summary>An anchor of 0 starts the row at the object, -0.5 centres it, -1 ends it there.</summary>
    public void Layout(float[]? gaps, float anchor) => throw new NotImplementedException();

    public void LayoutLeft(float[]? gaps) => Layout(gaps, 0);
    public void LayoutCenter(float[]? gaps) => Layout(gaps, -0.5f);
    public void LayoutRight(float[]? gaps) => Layout(gaps, -1);
    public float[]? Snapshot() => throw new NotImplementedException();
}

namespace Hexbanner;

public enum QvInputMode { Unknown, MouseAndKeyboard, Touch, Gamepad }

/// <summary>Reads the touches once a frame and gives each new one to the topmost layer that accepts its place.</summary>
public partial class QvInputManager
{
    public static QvInputManager current => throw new NotImplementedException();

    public IReadOnlyList<QvInputLayer> layers => throw new NotImplementedException();
    public QvInputLayer groundLayer => throw new NotImplementedException();

    public QvInputLayer CreateLayer(float z, Camera? camera, QvInputLayerMode mode, bool notify) =>
        throw new NotImplementedException();

    public void UpdateLayer(QvInputLayer layer, float z, Camera? camera) => throw new NotImplementedException();
    public static void ReleaseLayer(QvInputLayer layer) => throw new NotImplementedException();
    public QvInputLayer? GetLayer(Vector2 screenPosition) => throw new NotImplementedException();
    public void RefreshTouches() => throw new NotImplementedException();
}

namespace Hexbanner;

/// <summary>The layers from back to front: sorted by the depth of their camera, then by z.</summary>
public sealed partial class QvInputManager : IComparer<QvInputLayer>
{
    private readonly List<QvInputLayer> _layers = [];

    public IReadOnlyList<QvInputLayer> layers => _layers;

    /// <summary>Receives all touches that no other layer accepts.</summary>
    public QvInputLayer groundLayer { get; }

    public event Action<QvInputManager>? layersChanged;

    public QvInputLayer CreateLayer(float z, Camera? camera, QvInputLayerMode mode, bool notify)
    {
        var layer = new QvInputLayer(this, z, camera != null ? camera : Camera.main);
        Insert(layer);
        if (notify)
            ReportLayersChanged();
        return layer;
    }

    /// <summary>Updates the position of a layer in the order; without a camera it keeps its own.</summary>
    public void UpdateLayer(QvInputLayer layer, float z, Camera? camera)
    {
        if (!_layers.Remove(layer))
            return;
        layer.ZIndex = z;
        if (camera != null)
            layer.camera = camera;
        Insert(layer);
        ReportLayersChanged();
    }

    public static void ReleaseLayer(QvInputLayer layer)
    {
        if (layer.Manager is not { } manager || !manager._layers.Remove(layer))
            return;
        layer.Clear();
        manager.ReportLayersChanged();
    }

    /// <summary>The frontmost layer that accepts a position in pixels.</summary>
    public QvInputLayer? GetLayer(Vector2 screenPosition)
    {
        for (var i = _layers.Count - 1; i >= 0; i--)
            if (_layers[i].Accepts(screenPosition))
                return _layers[i];
        return null;
    }

    public void ReportLayersChanged() => layersChanged?.Invoke(this);

    public int Compare(QvInputLayer? a, QvInputLayer? b)
    {
        if (a == b)
            return 0;
        if (a == groundLayer || b == groundLayer)
            return a == groundLayer ? -1 : 1;
        var byCamera = a!.cameraDepth.CompareTo(b!.cameraDepth);
        return byCamera != 0 ? byCamera : b.ZIndex.CompareTo(a.ZIndex);
    }

    protected override void DoDestroy()
    {
        foreach (var layer in _layers)
            layer.Clear();
        _layers.Clear();
    }

    private void Insert(QvInputLayer layer)
    {
        var found = _layers.BinarySearch(layer, this);
        _layers.Insert(found < 0 ? ~found : found, layer);
    }
}

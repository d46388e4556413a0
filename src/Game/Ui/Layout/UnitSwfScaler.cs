namespace Hexbanner;

/// <summary>
/// Scales a clip down to fit into a frame. It runs once for each clip; while the clip can't be measured yet, it tries again in
/// the next frame.
/// </summary>
public class UnitSwfScaler : Component
{
    /// <summary>The frame in the units of the clip's object.</summary>
    public Rect bounds;

    /// <summary>Centres the clip in the frame; otherwise its skin defines the position.</summary>
    public bool offsetImage = true;

    public ClipRenderer? _mesh;
    public ClipController? _clip;

    /// <summary>The last offset, which is undone before the clip is fitted again.</summary>
    public float offsetX;

    /// <summary>The skin shown by a clip: its name is the part of the clip's name before the first dot.</summary>
    public SkinMetadata? GetMetadata(ClipController? clip)
    {
        if (clip == null || clip.clip?.asset is not { } asset)
        {
            var above = transform.parent is { } parent ? " " + parent.name : "";
            Log.Error($"There is no clip to fit: {name}{above}");
            return null;
        }
        var point = asset.name.IndexOf('.');
        return point < 0 ? null : SkinMetadata.Find(asset.name[..point]);
    }

    public void MagicScaleClip(ClipController? clip, ref float scale)
    {
        if (GetMetadata(clip) is { } skin)
            scale *= skin.magicScale;
    }

    public void ExtraOffsetClip(ClipController? clip)
    {
        if (GetMetadata(clip) is not { } skin)
            return;
        _mesh!.transform.position += new Vector3(skin.offset.x, skin.offset.y, 0);
        offsetX = skin.offset.x;
    }

    protected override void WhenStarted()
    {
        if (_mesh != null)
        {
            offsetX = 0;
            Scale();
        }
        if (_clip != null && _clip.clip != null)
            _clip.clip.assetChanged += OnChangeClip;
    }

    protected override void EachFrame() => Scale();

    protected override void WhenDestroyed()
    {
        if (_clip != null && _clip.clip != null)
            _clip.clip.assetChanged -= OnChangeClip;
    }

    private void OnChangeClip(ClipRenderer clip) => enabled = true;

    private void Scale()
    {
        if (_mesh == null)
            return;
        var place = _mesh.transform;
        place.localScale = Vector3.One;
        MoveBy(-offsetX);
        offsetX = 0;
        var shown = _mesh.bounds;
        var (size, middle) = (shown.max - shown.min, (shown.min.X + shown.max.X) / 2);
        if (size.X < float.Epsilon || size.Y < float.Epsilon)
            return;
        var corner = place.TransformPoint(new Vector3(bounds.min, 0));
        var frame = place.TransformVector(new Vector3(bounds.size, 0));
        var scale = Math.Min(MathF.Abs(frame.X / size.X), MathF.Abs(frame.Y / size.Y));
        MagicScaleClip(_clip, ref scale);
        scale = Math.Min(scale, 1);
        place.localScale = new Vector3(scale, scale, 1);
        if (offsetImage)
            MoveBy(offsetX = scale * (corner.X + frame.X / 2 - middle));
        else
            ExtraOffsetClip(_clip);
        enabled = false;
    }

    private void MoveBy(float x) => _mesh!.transform.position += new Vector3(x, 0, 0);
}

using System.Collections;

namespace Hexbanner;

public sealed partial class FieldTile
{
    public QvSprite? borderSprite;
    public QvSprite? indicatorSprite;
    public ParticleReference? selected;
    public ParticleReference? selected2;

    public FieldTileAccent accent
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public FieldTileBorder border
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public void SetPulse(bool value) => throw new NotImplementedException();

    /// <summary>Shows the tile as a target for a time.</summary>
    public IEnumerator SetPulse(bool isEnemy, float totalTime) => throw new NotImplementedException();
}

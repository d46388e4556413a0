namespace Hexbanner;

/// <summary>
/// Animates a building on hover and press: it grows and brightens, is squeezed, and springs back. Reacts to the state
/// messages of the button on the same object.
/// </summary>
public sealed class BuildingLook : Component
{
    private const float Stiffness = 380;
    private const float Damping = 17;

    private const float PointedScale = 1.045f;
    private const float HeldScale = 0.95f;
    private const float PlateGrowth = 2;

    private const float PointedLight = 0.2f;
    private const float LightSeconds = 0.12f;

    private static readonly Material lightMaterial = new(Shader.sprite) { blend = Blend.Additive };

    /// <summary>Name plate, which is scaled around its own center.</summary>
    public Transform? plate;

    /// <summary>A copy of the sprite with additive blending, which brightens the building.</summary>
    public QvSprite light;

    private float _scale = 1, _speed, _scaleGoal = 1, _lightGoal;

    public static BuildingLook Add(QvSprite face, Transform? plate)
    {
        var light = Kit.Sprite(face.transform, face.startSprite, 0, 0, 0, face.spriteBundle!.name);
        light.transform.localPosition = new Vector3(0, 0, -0.02f);
        light.baseMaterial = lightMaterial;
        light.startColor = Color.Hex("#FFE9B8");
        light.startOpacity = 0;
        return face.gameObject.AddComponent<BuildingLook>(it => (it.plate, it.light) = (plate, light));
    }

    protected override void EachFrame()
    {
        if (light.opacity != _lightGoal)
            light.opacity = MoveTowards(light.opacity, _lightGoal, PointedLight * Time.delta / LightSeconds);
        if (_scale == _scaleGoal && _speed == 0)
            return;
        _speed += ((_scaleGoal - _scale) * Stiffness - _speed * Damping) * Time.delta;
        _scale += _speed * Time.delta;
        if (MathF.Abs(_scaleGoal - _scale) < 0.0005f && MathF.Abs(_speed) < 0.005f)
        {
            _scale = _scaleGoal;
            _speed = 0;
        }
        // Squash and stretch: a flatter building is also wider.
        transform.localScale = new Vector3(1 + (_scale - 1) * (_scale < 1 ? -0.5f : 1), _scale, 1);
        if (plate != null)
            plate.localScale = new Vector3(1 + (_scale - 1) * PlateGrowth, 1 + (_scale - 1) * PlateGrowth, 1);
    }

    private static float MoveTowards(float value, float goal, float step) =>
        value < goal ? Math.Min(goal, value + step) : Math.Max(goal, value - step);

    private void OnButtonStateNormal() => (_scaleGoal, _lightGoal) = (1, 0);

    private void OnButtonStateHover() => (_scaleGoal, _lightGoal) = (PointedScale, PointedLight);

    private void OnButtonStatePressed() => (_scaleGoal, _lightGoal) = (HeldScale, PointedLight);
}

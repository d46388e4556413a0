namespace Hexbanner.Engine;

/// <summary>The particles themselves: creation, movement and rendering.</summary>
public sealed partial class ParticleSystem
{
    private struct Particle
    {
        public Vector2 Place;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        public float Spin;
    }

    private static readonly Rect wholeTexture = new(0, 0, 1, 1);

    private Particle[] particles = [];
    private int count;
    private float pendingParticles;
    private uint randomState;

    public int particleCount => count;

    public override Bounds bounds
    {
        get
        {
            if (count == 0)
                return new Bounds(transform.position, Vector3.Zero);
            var (min, max, largest) = (particles[0].Place, particles[0].Place, 0f);
            foreach (ref readonly var particle in particles.AsSpan(0, count))
            {
                (min, max) = (Vector2.Min(min, particle.Place), Vector2.Max(max, particle.Place));
                largest = Math.Max(largest, particle.Size);
            }
            var edge = new Vector2(largest / 2);
            var depth = useWorldSpace ? transform.position.Z : 0;
            var (low, high) = (new Vector3(min - edge, depth), new Vector3(max + edge, depth));
            return useWorldSpace ? Bounds.MinMax(low, high) : Bounds.Around(transform, low, high);
        }
    }

    /// <summary>Adds particles immediately, whether or not the system is playing.</summary>
    public void Emit(int number)
    {
        number = Math.Min(number, maxParticles - count);
        if (number <= 0)
            return;
        if (particles.Length < count + number)
            Array.Resize(ref particles, Math.Max(count + number, Math.Min(maxParticles, particles.Length * 2)));
        var place = useWorldSpace ? transform.matrix : Matrix3x2.Identity;
        var scale = new Vector2(place.M21, place.M22).Length();
        var turn = useWorldSpace ? transform.angle : 0;
        for (var i = 0; i < number; i++)
            particles[count++] = Spawn(place, scale, turn);
    }

    private Particle Spawn(in Matrix3x2 place, float scale, float turn)
    {
        var way = (direction + Pick((-spread, spread))) * MathF.PI / 180;
        var speed = new Vector2(MathF.Cos(way), MathF.Sin(way)) * (Pick(startSpeed) * speedMultiplier);
        return new Particle
        {
            Place = Vector2.Transform(PickSpawnPosition(), place),
            Speed = Vector2.TransformNormal(speed, place),
            Life = Math.Max(1e-4f, Pick(startLifetime)),
            Size = Pick(startSize) * scale,
            Angle = Pick(startAngle) + turn,
            Spin = Pick(spin),
        };
    }

    private Vector2 PickSpawnPosition()
    {
        if (shape == EmissionShape.Point)
            return Vector2.Zero;
        var (x, y) = (Pick((-1, 1)), Pick((-1, 1)));
        if (shape == EmissionShape.Box)
            return new Vector2(x, y) * shapeSize;
        // The square root distributes them evenly over the circle.
        var (sin, cos) = MathF.SinCos(x * MathF.PI);
        return new Vector2(cos, sin) * MathF.Sqrt(Math.Abs(y)) * shapeSize;
    }

    /// <summary>Uses its own random numbers, so that effects never influence those of the game rules.</summary>
    private float Pick(Between bounds)
    {
        if (randomState == 0)
            randomState = (uint)instanceId * 2654435761;
        randomState ^= randomState << 13;
        randomState ^= randomState >> 17;
        randomState ^= randomState << 5;
        return bounds.min + (bounds.max - bounds.min) * (randomState >> 8) / (1 << 24);
    }

    private void Move(float seconds)
    {
        var alive = 0;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;
            particle.Speed += gravity * seconds;
            particle.Place += particle.Speed * speedOverLife.At(particle.Age / particle.Life) * seconds;
            particle.Angle += particle.Spin * seconds;
            particles[alive++] = particle;
        }
        count = alive;
    }

    protected internal override void Draw(DrawList list)
    {
        if (count == 0)
            return;
        list.Use(sharedMaterial);
        var place = useWorldSpace ? Matrix3x2.Identity : transform.matrix;
        foreach (ref readonly var particle in particles.AsSpan(0, count))
        {
            var age = particle.Age / particle.Life;
            var uv = frames.Count == 0 ? wholeTexture : frames[Math.Min((int)(age * frames.Count), frames.Count - 1)];
            var height = particle.Size * sizeOverLife.At(age) / 2;
            var angle = alignToDirection
                ? MathF.Atan2(particle.Speed.Y, particle.Speed.X)
                : particle.Angle * MathF.PI / 180;
            var (sin, cos) = MathF.SinCos(angle);
            var right = new Vector2(cos, sin) * (height * WidthByHeight(uv));
            var up = new Vector2(-sin, cos) * height;
            var middle = particle.Place;
            list.Quad(
                Vector2.Transform(middle - right - up, place), Vector2.Transform(middle - right + up, place),
                Vector2.Transform(middle + right + up, place), Vector2.Transform(middle + right - up, place),
                uv, startColor * colorOverLife.At(age));
        }
    }

    private float WidthByHeight(Rect uv) => sharedMaterial?.mainTexture is { height: > 0 } texture
        ? uv.width * texture.width / (uv.height * texture.height)
        : 1;
}

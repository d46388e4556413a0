namespace Hexbanner;

/// <summary>The player's hero on the map, controlled by <see cref="WorldMap"/>.</summary>
public sealed class WorldMapHero : Component
{
    private const string Smoke = "smoke_screen";

    public WorldMapView map;

    /// <summary>World units per second.</summary>
    public float speed;

    public ClipController figure;
    public SwfClipOpacity clipOpacity;

    /// <summary>The smoke that hides the hero during a teleport.</summary>
    public QvSprite smoke;

    private Vector2 _position;

    /// <summary>The skin of the current hero.</summary>
    public string skinId { get; private set; } = "";

    public Skin? skin { get; private set; }

    /// <summary>The node where the hero stands, and the previous one. Both are the same if there is no previous node.</summary>
    public Node node { get; private set; }
    public Node prevNode { get; private set; }

    public Vector2 position
    {
        get => _position;
        set
        {
            _position = value;
            transform.position = new Vector3(value, map.GetZForY(value.Y));
        }
    }

    public void Configure()
    {
        skinId = Player.current.currentFaction?.currentSkinId ?? "";
        skin = Skin.Find(Skin.MapKey, skinId);
        if (skin is null)
            Log.Error($"Doesn't exist skin {skinId}");
        position = new Vector2(transform.position.X, transform.position.Y);
    }

    /// <param name="current">The node where the hero stands.</param>
    /// <param name="prev">The previous node, or null.</param>
    /// <param name="setHero">Whether to notify the node of his arrival.</param>
    public void SetNode(Node current, Node? prev, bool setHero)
    {
        if (node != null)
            node.SetHasHero(false);
        node = current;
        prevNode = prev != null ? prev : current;
        if (setHero)
            node.SetHasHero(true);
    }

    /// <summary>Moves the hero to a node without notifying it.</summary>
    public void StandAt(Node reached, Node? from)
    {
        position = reached.place;
        SetNode(reached, from, setHero: false);
    }

    /// <summary>Moves the hero and turns him into the walking direction.</summary>
    public void Step(Vector2 place, Vector2 direction)
    {
        position = place;
        if (direction != Vector2.Zero)
            SetDirection(direction.X);
    }

    public void SetDirection(float dx) => transform.localScale = new Vector3(dx >= 0 ? 1 : -1, 1, 1);

    public void SetWalking(float animationSpeed)
    {
        Play(skin?.walkAnimation);
        SetWalkingSpeed(animationSpeed);
    }

    public void SetWalkingSpeed(float animationSpeed) => figure.rateScale = animationSpeed;

    public void SetIdle()
    {
        Play(skin?.idleAnimation);
        figure.rateScale = 1;
    }

    public void SetOpacity(float opacity) => clipOpacity.opacity = opacity;

    public void PlaySmoke()
    {
        smoke.Play(Smoke);
        // Its last frame isn't empty.
        smoke.Event(QvSprite.FinishedEvent, static (_, played) => played.Play(null));
    }

    private void Play(ClipAsset? clip)
    {
        if (clip is not null)
            Kit.PlayClip(figure, new ClipAssetInfo(clip.name, clip, ClipLoopMode.Loop));
    }
}

using System.Collections;

namespace Hexbanner;

/// <summary>A figure in the matching popup: silhouettes of creatures fade in and out until a hero is found.</summary>
public sealed class MatchFigure : Component
{
    // Seconds of each phase.
    private const float Rise = 0.1f, FadeIn = 0.2f, Hold = 0.45f, FadeOut = 0.75f;

    public QvSprite shadow;
    public ClipController hero;
    public QvOpacityController shadowNode, heroNode, plateNode;
    public Celebration light;

    /// <summary>The name, and the rating on the ladder.</summary>
    public QvTextMesh title, rating;

    public float widest;

    public Skin? skin { get; private set; }

    /// <summary>The id of the player who is shown because he has joined; null while silhouettes are shown.</summary>
    private int? joinedId;

    /// <summary>The hero's own skin, or else the free one of his faction, or else that of the Knights.</summary>
    public static Skin? FindSkin(IPlayerProvider player) =>
        Skin.Find(Skin.BattleKey, player.skinId) ?? FindFree(player.faction) ?? FindFree(CreatureFaction.Knights);

    private static Skin? FindFree(CreatureFaction faction) =>
        Skin.Find(Skin.BattleKey, SkinMetadata.FindCreatureFaction(faction).Find(skin => skin.isDefault)?.className);

    public void Show(IPlayerProvider player, string name, int rating)
    {
        skin = FindSkin(player);
        title.text = name.EscapeMarkup();
        this.rating.text = $"{Localization.GetMessage("BattleEnd.Rating")} {Tables.FormatAmount(rating)}";
        plateNode.opacity = 1;
        Play(skin?.idleAnimation, ClipLoopMode.Loop);
        FigureView.Fit(hero, widest);
        heroNode.opacity = 1;
    }

    /// <summary>Moves the figure to the other half of the window, where it looks to the other side.</summary>
    public void Mirror()
    {
        foreach (var part in new[] { shadowNode.transform, hero.transform })
            part.localScale *= new Vector3(-1, 1, 1);
        transform.localPosition *= new Vector3(-1, 1, 1);
    }

    /// <summary>Fades a silhouette in and out.</summary>
    public IEnumerator FadeInAndOut(string creature)
    {
        shadow.Play(creature);
        yield return new WaitSeconds(Rise);
        yield return Fade(shadowNode, 0, 1, FadeIn);
        yield return new WaitSeconds(Hold);
        yield return Fade(shadowNode, 1, 0, FadeOut);
    }

    /// <summary>One step of the search: the player who has joined appears and stays, otherwise a silhouette comes and goes.</summary>
    public IEnumerator ShowSearch(DuelsEnemy? joined, string creature)
    {
        if (joined?.id == joinedId)
        {
            yield return joined is null ? FadeInAndOut(creature) : null;
            yield break;
        }
        (heroNode.opacity, plateNode.opacity) = (0, 0);
        if (joined is not null)
            yield return Appear(joined);
        joinedId = joined?.id;
    }

    /// <summary>Fades a player in, unless he is shown already because he has joined.</summary>
    public IEnumerator Appear(DuelsEnemy player)
    {
        if (player.id == joinedId)
            yield break;
        Show(player, player.name, player.rating);
        heroNode.opacity = 0;
        light.Begin(rarity: 3);
        yield return new WaitSeconds(Rise);
        yield return Fade(heroNode, 0, 1, FadeIn);
        yield return new WaitSeconds(Hold);
    }

    /// <summary>Plays the hero's spell animation once.</summary>
    public void Salute()
    {
        hero.stopped += _ => Play(skin?.idleAnimation, ClipLoopMode.Loop);
        Play(skin?.castSpellAnimation, ClipLoopMode.Once);
    }

    private void Play(ClipAsset? clip, ClipLoopMode mode)
    {
        if (clip != null)
            Kit.PlayClip(hero, new ClipAssetInfo(clip.name, clip, mode));
    }

    internal static IEnumerator Fade(QvOpacityController node, float from, float to, float seconds)
    {
        for (var t = 0f; t < seconds; t += Time.delta)
        {
            node.opacity = from + (to - from) * t / seconds;
            yield return null;
        }
        node.opacity = to;
    }

    public static MatchFigure Add(Transform parent, float x, float y, float height, float width, bool looksLeft)
    {
        // Of a hero's clip, in its own units.
        const float ClipHeight = 170;
        var at = Kit.Group(parent, "figure", x, y);
        var light = Kit.Celebration(at, width).At(0, height / 2);
        var (shadowAt, heroAt, plate) = (Kit.Group(at, "shadow"), Kit.Group(at, "hero"), Kit.Group(at, "plate", 0, -40, -1));
        var (shadowNode, heroNode, plateNode) = (Kit.Node(shadowAt), Kit.Node(heroAt), Kit.Node(plate));
        shadowNode.startOpacity = heroNode.startOpacity = plateNode.startOpacity = 0;
        // Silhouettes leave space for wide creatures.
        var shadowSize = width * 1.3f;
        var shadow = Kit.Sprite(shadowAt, "silhouette1", 0, shadowSize * 0.36f, shadowSize, "Duels");
        var hero = Kit.Clip(heroAt, 0, 0, height / ClipHeight);
        if (looksLeft)
        {
            shadowAt.localScale = new Vector3(-1, 1, 1);
            hero.transform.localScale *= new Vector3(-1, 1, 1);
        }
        Kit.Stretched(plate, "pill", 0, 0, width - 8, 62);
        var title = Kit.Label(plate, "", 0, 13, TextLook.Button, 22);
        FitText.Add(title, width - 34);
        var rating = Kit.Label(plate, "", 0, -14, TextLook.Button, 20);
        return at.gameObject.AddComponent<MatchFigure>(it =>
        {
            it.shadow = shadow;
            it.hero = hero;
            it.widest = width + 20;
            it.light = light;
            it.title = title;
            it.rating = rating;
            it.shadowNode = shadowNode;
            it.heroNode = heroNode;
            it.plateNode = plateNode;
        });
    }
}

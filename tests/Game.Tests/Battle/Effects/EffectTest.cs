namespace Hexbanner.Tests;

/// <summary>A stack on a small field whose attributes are easy to tell apart, and what works on it.</summary>
public abstract class EffectTest : BattleTest
{
    protected readonly BattlePlayerBase ours;
    protected readonly BattlePlayerBase theirs;
    protected readonly CreatureStack stack;

    protected EffectTest()
    {
        (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        stack = Kind(1, 1, ours);
        var attributes = stack.creature.attributes;
        attributes.physicalDefense = 10;
        attributes.magicalDefense = 20;
        attributes.initiative = 5;
        attributes.speed = 4;
    }

    /// <summary>Puts a stack of some kind of creature on a tile.</summary>
    protected CreatureStack Kind(int x, int y, BattlePlayerBase side, Action<CreatureMetadata>? set = null)
    {
        var made = Stack(x, y, side);
        var body = made.creature.gameObject;
        var kind = body.GetComponent<CreatureMetadata>() ?? body.AddComponent<CreatureMetadata>();
        set?.Invoke(kind);
        return made;
    }

    protected CreatureStackEffect? Apply(
        CreatureStackEffectBuilder builder, CreatureStack? target = null, BattlePlayerBase? side = null, int count = 1) =>
        scene.AddEffect(builder, side ?? theirs, target ?? stack, count, null);

    /// <summary>Gives a stack a passive, as its set-up does.</summary>
    protected T Give<T>(CreatureStack target, Action<T>? set = null) where T : CreatureFeature, new()
    {
        var feature = target.creature.gameObject.AddComponent<T>(made => set?.Invoke(made));
        feature.Configure(target);
        target.AddEffectToList(feature.CreateEffect());
        target.SetAttributesDirty();
        return feature;
    }

    /// <summary>A round passes for the applications of an effect.</summary>
    protected static void GrowOlder(CreatureStackEffect effect)
    {
        var cookies = new List<CreatureStackEffectCookie>();
        effect.FillCookies(cookies);
        foreach (var cookie in cookies)
        {
            cookie.OnNewTurn();
            if (cookie.IsOver())
                effect.RemoveCookie(cookie);
        }
    }
}

namespace Hexbanner.Tests;

/// <summary>Base of tests with effects on a stack whose attributes all have different values.</summary>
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

    /// <summary>Adds a passive ability to a stack, as in its initialization.</summary>
    protected T Give<T>(CreatureStack target, Action<T>? set = null) where T : CreatureFeature, new()
    {
        var feature = target.creature.gameObject.AddComponent<T>(made => set?.Invoke(made));
        feature.Configure(target);
        target.AddEffectToList(feature.CreateEffect());
        target.SetAttributesDirty();
        return feature;
    }

    /// <summary>Ages the applications of an effect by one round.</summary>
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

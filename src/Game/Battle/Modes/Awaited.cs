// The balance effects of duels, until they land themselves: delete this file then.
namespace Hexbanner;

public abstract record PvpEffectBase(int effType, int attr, float factor);
public sealed record PvpEffectClass(int t, int a, float f, int p, int minLevel, int maxLevel) : PvpEffectBase(t, a, f);
public sealed record PvpEffectCreature(int t, int a, float f, string? id) : PvpEffectBase(t, a, f);
public sealed record PvpEffectFaction(int t, int a, float f, int faction, int minLevel, int maxLevel) : PvpEffectBase(t, a, f);
public sealed record PvpEffectCreatureList(int t, int a, float f, string[] id) : PvpEffectBase(t, a, f);

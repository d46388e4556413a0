namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>When set, records all further decisions.</summary>
    public BattleRecord? record;

    private readonly List<CreatureStackEffectCookie> hashedCookies = [];

    /// <summary>
    /// A hash of everything that can influence the rest of the battle. Equal battles have equal hashes on every machine.
    /// </summary>
    public ulong GetStateHash()
    {
        var hash = new StateHash();
        hash.Add(currentRound);
        hash.Add(actionNumber);
        if (random is BattleRandom own)
        {
            hash.Add(own.state.a);
            hash.Add(own.state.b);
        }
        foreach (var side in players)
            hash.Add(side.runes);
        foreach (var stack in totalCreatures)
            AddStack(ref hash, stack);
        foreach (var actor in initiativeLine)
            hash.Add(actor.randomOrder);
        foreach (var tile in field)
            for (var i = 0; i < tile.placeables.Count; i++)
            {
                hash.Add(tile.tileX * 100 + tile.tileY);
                hash.Add(tile.placeables[i].name);
            }
        return hash.value;
    }

    private void AddStack(ref StateHash hash, CreatureStack stack)
    {
        hash.Add(stack.count);
        if (stack.isDead)
            return;
        hash.Add(stack.hitPoints);
        hash.Add(stack.tile.tileX * 100 + stack.tile.tileY);
        hash.Add((int)stack.player!.location);
        hash.Add(stack.actionPointsSpent);
        hash.Add(stack.retaliated);
        hash.Add((stack.isWaiting ? 1 : 0) + (stack.hasFinishedTurn ? 2 : 0) + (stack.skipTurn ? 4 : 0));
        foreach (var effect in stack.effects)
        {
            effect.FillCookies(hashedCookies);
            // An effect with neither id nor applications may be a local observer that exists on one device only.
            if (effect.id is null && hashedCookies.Count == 0)
                continue;
            hash.Add(effect.id);
            foreach (var cookie in hashedCookies)
                hash.Add(cookie.turnsLeft);
            hashedCookies.Clear();
        }
    }

    private struct StateHash()
    {
        public ulong value = 14695981039346656037;

        public void Add(ulong part) => value = (value ^ part) * 1099511628211 ^ (value >> 29);

        public void Add(int part) => Add((ulong)(uint)part);

        public void Add(string? text)
        {
            foreach (var letter in text ?? "")
                Add(letter);
            Add(-1);
        }
    }
}

using System.Collections;

namespace Hexbanner;

/// <summary>The local player's side in a friendly battle. The hero begins with full mana, and gets back what he has spent.</summary>
public sealed class FriendlyPvpLocalBattlePlayer : PvpLocalBattlePlayer
{
    private int _runesBeforeStart;

    public override void Configure()
    {
        base.Configure();
        maxRunes = runes = startRunes = spellProvider.GetMaxRunes();
        _runesBeforeStart = Player.current.runes;
    }

    public override IEnumerator? OnWin(BattleScene scene, BattlePlayerBase? winner)
    {
        var player = Player.current;
        player.SpendRunes(player.runes);
        player.AddRunes(_runesBeforeStart);
        return null;
    }
}

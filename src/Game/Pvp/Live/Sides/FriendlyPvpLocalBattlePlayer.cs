using System.Collections;

namespace Hexbanner;

/// <summary>The player's side in a battle among clan mates: his hero has all his mana, and none of it is spent for good.</summary>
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

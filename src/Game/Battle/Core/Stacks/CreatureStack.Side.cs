namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The side that controls the stack, when it isn't the one on which it started.</summary>
    public BattlePlayerBase? effectivePlayer { get; private set; }

    /// <summary>Readies the stack for its side; once.</summary>
    public void Initialize(BattlePlayerBase player) => throw new NotImplementedException();

    /// <summary>Hands the stack to another side; null, or the side on which it started, takes it back.</summary>
    public void SetEffectivePlayer(BattlePlayerBase? player)
    {
        if (player == startPlayer)
            player = null;
        if (player == effectivePlayer)
            return;
        var last = this.player;
        effectivePlayer = player;
        if (last != null && this.player != null)
            ChangeArmy(last, this.player);
        BattleScene.current.RefreshExtraAffected();
    }

    private void ChangeArmy(BattlePlayerBase from, BattlePlayerBase to)
    {
        if (from.totalArmy.Remove(this))
            to.totalArmy.Add(this);
        if (from.aliveArmy.Remove(this))
            to.aliveArmy.Add(this);
        if (indication != null)
            indication.SetRedIndication(to.redIndication);
    }

    /// <summary>Moves the picture, with the depth of its new row.</summary>
    public void SetPosition(float x, float y) => throw new NotImplementedException();
}

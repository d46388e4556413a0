namespace Hexbanner;

// What is seen of it. A battle that nobody watches has no HUD, and needs none of this.
public sealed partial class DungeonSurvivalBattleScript
{
    /// <summary>Each of the fallen is worth some gold.</summary>
    [Template("Effects/eff_item_coin_picked_anim")]
    private static FieldTileIndicator Coin()
    {
        var (root, body) = FieldTileIndicator.BuildRising();
        Kit.Picture(body.transform, "coin", 0, 0, 40);
        return root.AddComponent<FieldTileIndicator>();
    }

    private static void ShowCoin(CreatureStack fallen)
    {
        if (scene.ui != null)
            fallen.tile.AddIndicator(
                Instantiate(Templates.Load<FieldTileIndicator>("Effects/eff_item_coin_picked_anim")!), fallen.creature.visualHeight);
    }

    /// <summary>The battle goes on when the stack can be seen.</summary>
    private void ShowArrival(CreatureStack stack, AnimationSequence? sequence)
    {
        if (scene.ui == null)
            return;
        var light = new Choreography(stack.transform).Flourish("summon", FlourishPlace.Owner, "fx_summon");
        light.SetOwner(stack);
        EnumeratorAnimation.Run(this, Summons.FadeIn(stack.creature.opaque, 1, light.Play), sequence);
    }
}

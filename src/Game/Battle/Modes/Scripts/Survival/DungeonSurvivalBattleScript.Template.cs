namespace Hexbanner;

// The visual effects. Simulated battles have no HUD and skip them.
public sealed partial class DungeonSurvivalBattleScript
{
    /// <summary>The coin that rises from each killed stack.</summary>
    [Template("Effects/eff_item_coin_picked_anim")]
    private static FieldTileIndicator Coin()
    {
        var (root, body) = FieldTileIndicator.BuildRising();
        Kit.Sprite(body.transform, "coin", 0, 0, size: 40);
        return root.AddComponent<FieldTileIndicator>();
    }

    private static void ShowCoin(CreatureStack fallen)
    {
        if (scene.ui != null)
            fallen.tile.AddIndicator(
                Instantiate(Templates.Load<FieldTileIndicator>("Effects/eff_item_coin_picked_anim")!), fallen.creature.visualHeight);
    }

    /// <summary>The battle waits until the new stack is visible.</summary>
    private void ShowArrival(CreatureStack stack, AnimationSequence? sequence)
    {
        if (scene.ui == null)
            return;
        var light = new AnimationBuilder(stack.transform).OneShotEffect("summon", EffectPlace.Owner, "fx_summon");
        light.SetOwner(stack);
        EnumeratorAnimation.Run(this, Summons.FadeIn(stack.creature.opaque, 1, light.Play), sequence);
    }
}

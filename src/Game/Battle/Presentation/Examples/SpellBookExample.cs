namespace Hexbanner;

/// <summary>Opens the spell book as soon as it is the player's turn.</summary>
internal sealed class SpellBookExample : Component
{
    [Example("spell-book")]
    private static void Show()
    {
        // Archers are faster than zombies, so the player has the first turn.
        BattleExamples.Play("battle", 1, BattleArmy.Parse("Knights@15,Archer:40"), BattleArmy.Parse("Undead@15,Zombie:60"));
        DontDestroyOnLoad(new GameObject("Reader").AddComponent<SpellBookExample>().gameObject);
    }

    protected override void EachFrame()
    {
        if (BattleScene.current is not { currentRound: > 0, currentPlayer: BattlePlayer side } scene || side != scene.userPlayer)
            return;
        scene.StartCoroutine(side.ProcessSpecialButton(WaitingForPlayerActionState.instance));
        Destroy(gameObject);
    }
}

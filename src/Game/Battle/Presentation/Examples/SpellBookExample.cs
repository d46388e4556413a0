namespace Hexbanner;

/// <summary>Opens the spell book as soon as the player's hero has the word.</summary>
internal sealed class SpellBookExample : Component
{
    [Example("spell-book")]
    private static void Show()
    {
        PracticeBattle.Open();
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

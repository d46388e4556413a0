/*
 * Plays the spell book through simulated taps and keys, from the rage button of the HUD to the
 * target on the field. OpenBook starts a battle, sets the hero's runes, which serve as mana, and
 * waits for the popup. The tests then read the runes and whether WaitingForPlayerActionState still
 * holds a selected spell.
 */
namespace Hexbanner.Tests;

public class SpellBookTests : ScreenBattleTest
{
    private static SpellsCastNewPopup OpenBook(int mana)
    {
        Open();
        var hero = scene.userPlayer!;
        hero.runes = mana;
        Tap(ui.rageButton);
        return WaitFor<SpellsCastNewPopup>();
    }

    private static SpellsCastNewSlot Slot(SpellsCastNewPopup book, string spell) =>
        book.GetComponentsInChildren<SpellsCastNewSlot>().Find(slot => slot.spell != null && slot.spell.className == spell)!;

    [Fact]
    public void TheSpellBookButtonShowsTheCurrentMana()
    {
        Open();
        var hero = scene.userPlayer!;
        hero.runes = 3;
        // Brings the button to 3 first, so that the expected 5 is 3 + 2 and tests the update after
        // AddRunes.
        hero.RefreshSpecialButton();
        hero.AddRunes(2, false, null);
        Run(2);
        Assert.Equal((5, "5"), (hero.runes, ui.rageButton.counterText.text));
    }

    [Fact]
    public void ATargetedSpellWaitsForItsTarget()
    {
        var book = OpenBook(10);
        Tap(Slot(book, "Ice.Shard").button);
        Assert.True(HeadlessHost.RunUntil(() => book == null));
        Assert.True(WaitingForPlayerActionState.instance.IsRageSelected);
        // While a spell is selected, the same button cancels the selection.
        Tap(ui.rageButton);
        Assert.False(WaitingForPlayerActionState.instance.IsRageSelected);
    }

    [Fact]
    public void ADoubleTapOnASpellDoesNotReachTheField()
    {
        var book = OpenBook(10);
        var enemy = scene.aliveCreatures.Find(stack => stack.player != scene.userPlayer)!;
        Tap(Slot(book, "Ice.Shard").button);
        // The second tap comes four frames after the first and must cast nothing, so the mana is
        // still 10 a second later. The third tap on the same tile then casts, which proves that
        // the tile was a legal target.
        Run(4);
        Tap(enemy.tile);
        RunSeconds(1);
        Assert.Equal(10, scene.userPlayer!.runes);
        Tap(enemy.tile);
        Assert.True(HeadlessHost.RunUntil(() => scene.userPlayer.runes < 10));
    }

    [Fact]
    public void TheBackKeyClosesTheBookWithoutASpell()
    {
        var book = OpenBook(10);
        InputFeed.KeyDown(KeyCode.Escape);
        Run(2);
        InputFeed.KeyUp(KeyCode.Escape);
        Assert.True(HeadlessHost.RunUntil(() => book == null));
        Assert.False(WaitingForPlayerActionState.instance.IsRageSelected);
        WaitForTurn();
    }

    /// <summary>The runes are paid before the mana arrives: otherwise closing the book in between would give it for free.</summary>
    [Theory]
    [InlineData(100, 98, 3)]
    [InlineData(1, 1, 1)]
    public void MissingManaCanBeBought(int diamonds, int left, int mana)
    {
        var book = OpenBook(1);
        // Empties the purse first, so that the balance is exactly the given number. With 100
        // diamonds, 2 are paid and the mana rises from 1 to 3; with 1 diamond an alert appears and
        // both numbers stay.
        Player.current.SpendDiamonds(Player.current.diamonds, "", "");
        Player.current.AddDiamonds(diamonds, "", "");
        Tap(Slot(book, "Ice.Shard").button);
        Tap(WaitFor<PromptPopup>().yesButton);
        if (mana == 1)
            WaitFor<AlertPopup>();
        Run(60);
        Assert.Equal((left, mana), (Player.current.diamonds, scene.userPlayer!.runes));
    }
}

/*
 * Shows another player's profile from what the server holds, and the reason when it can't be
 * shown. Both cases create the popup by user id and run frames until the reply has taken effect,
 * because creation alone only starts the request. The hero's state must therefore be saved before
 * the popup is created.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class ProfileTests : OnlineTest
{
    public ProfileTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>The server shows what it was last told.</summary>
    [Fact]
    public void OthersSeeTheHeroAsHeIsDressed()
    {
        Begin(CreatureFaction.Pirates);
        var dagger = player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft)!;
        dagger._level = 2;
        player.SetEquippedItem(PlayerItemSlot.Weapon, dagger, 0);
        player.level = 4;
        player.Save(true);
        Save();
        var profile = HeroProfilePopup.Create(player.userId);
        Assert.True(HeadlessHost.RunUntil(() => profile.isAppeared, 600));
        Assert.Equal(("4", 2, CreatureFaction.Pirates), (profile.level.text, profile._slots[0].item!.level, profile.player!.faction));
        // A dagger was equipped in the weapon slot alone, so the first of the six slot buttons can
        // be tapped and the empty ones can't.
        Assert.Equal([true, false, false, false, false, false], profile._slots.Select(slot => slot.tile.button.IsEnabled));
        profile.armyButton.DoTap();
        RunSeconds(1);
        var army = EngineObject.FindObjectsOfType<ArmyProfilePopup>().Single();
        var fighting = player.GetPickedList().Count(unit => unit is not null);
        // The army button replaces the profile: a destroyed engine object compares equal to null.
        Assert.Equal((true, fighting), (profile == null, army._units.Count(unit => unit.creature != null)));
    }

    [Theory]
    [InlineData(null, "HeroProfilePopup.UserNotExist")]
    [InlineData(NetworkError.LoseReply, "HeroProfilePopup.ProfileNotAvailable")]
    public void AProfileThatCannotBeShownSaysWhy(NetworkError? fault, string key)
    {
        Begin();
        // With no planned fault the server itself answers, and the unknown user id yields the
        // other message.
        if (fault is { } planned)
            network.Next("getProfile", planned);
        var profile = HeroProfilePopup.Create(987_654);
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<AlertPopup>() != null, 3000));
        PopupTest.CloseAlert(Localization.GetMessage(key));
        Assert.True(profile == null);
    }
}

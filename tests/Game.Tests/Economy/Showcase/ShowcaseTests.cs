/*
 * Checks the popup that presents a creature on a stage: the plain pose for a creature without a
 * scene, the moment at which a scene starts, and the cleanup when it is closed halfway. Simulated
 * time drives the popup, and the tests read positions, tint and the number of root objects.
 */
namespace Hexbanner.Tests;

/// <summary>That every scene plays, again and again, is the check "showcases".</summary>
public class ShowcaseTests : GameTest
{
    [Fact]
    public void ACreatureWithoutASceneStandsOnTheStage()
    {
        var popup = CreatureFakeOfferPopup.Show("Peasant");
        HeadlessHost.RunSeconds(2);
        var creature = Assert.Single(popup.GetComponentsInChildren<CreatureClip>());
        Assert.Equal(Vector3.Zero, creature.transform.localPosition);
        Assert.Equal(1, creature.clipController.clip!.tint.a);
    }

    [Fact]
    public void AnOpenPopupWaitsWithItsSceneUntilItCanBeSeen()
    {
        var popup = CreatureFakeOfferPopup.Show("Demon");
        var star = popup.GetComponentsInChildren<CreatureClip>().Single(creature => creature.metadata.className == "Demon");
        HeadlessHost.RunUntil(() => popup.isAppeared);
        // When the popup has just appeared, the star is still near its starting place. It reaches
        // -150 only in the next two seconds, so the scene didn't run unseen.
        Assert.True(star.transform.localPosition.X > -10);
        HeadlessHost.RunSeconds(2);
        Assert.Equal(-150, star.transform.localPosition.X);
    }

    [Fact]
    public void NothingIsLeftOfAnInterruptedScene()
    {
        ExampleGround.Show();
        // The first popup of a game also makes what all of them share.
        var before = CountAfterAScene();
        // The second run has to end with as many root objects as the first, otherwise an
        // interrupted scene leaves some behind.
        Assert.Equal(before, CountAfterAScene());
    }

    private static int CountAfterAScene()
    {
        var popup = CreatureFakeOfferPopup.Open(CreatureMetadata.Find("Bard")!);
        HeadlessHost.RunSeconds(4);
        popup.Close();
        HeadlessHost.RunSeconds(1);
        return World.rootObjects.Count;
    }
}

namespace Hexbanner;

// The scene of the first battle. Its armies are part of the scene, because a new player has none.
public sealed partial class StartTutorial
{
    public const string SceneName = "battle_start";

    [Scene(SceneName)]
    [Example("lesson-start")]
    private static void Build()
    {
        var arena = BattleArenas.Open("valley", []);
        var (ours, theirs) = (arena.leftArmy!, arena.rightArmy!);
        // A new player has no hero and no spells either.
        ours.AddComponent<BattlePlayer>().SetPlayerProvider(null);
        arena.gameObject.AddComponent<StartTutorialScript>();
        arena.gameObject.AddComponent<StartTutorial>(it =>
        {
            // The smaller stack attacks first, and leaves so few ghosts that the larger one always kills the rest.
            it.peasant = Place(ours, "Peasant", 20, new(1, 3));
            it.peasant2 = Place(ours, "Peasant", 25, new(2, 5));
            it.archer = Place(ours, "Archer", 15, new(2, 4));
            it.ghost = Place(theirs, "Ghost", 4, new(7, 3));
            it.skeletonClose = Place(theirs, "Skeleton", 3, new(7, 1));
            it.skeletonFar = Place(theirs, "Skeleton", 4, new(9, 5));
        });
    }

    private static Creature Place(GameObject army, string name, int count, IntVector2 tile)
    {
        var made = Instantiate(CreatureMetadata.Find(name)!.gameObject, Field.current.GetPositionAtIndex(tile));
        made.transform.SetParent(army.transform);
        made.AddComponent<CreatureStackBuilder>(it => it.count = count);
        return made.GetComponent<Creature>()!;
    }
}

/*
 * Checks which tiles the targeting components accept, from where a stack would have to act, and
 * how a refused choice is answered. Make hangs the component on a plain action of a new stack and
 * returns the component, so the tests can question it directly and no action is carried out. Two
 * tables supply cases as functions rather than finished objects: they are static, while the stacks
 * must be created in the scene of the running test. The order is therefore to make the targeting,
 * then fill the field, then ask.
 */
namespace Hexbanner.Tests;

public class TargetingTests : ActionTest
{
    /// <summary>A targeting strategy of a stack.</summary>
    private T Make<T>(string tile, Action<T>? set = null, MoveType moveType = MoveType.Walk)
        where T : ActionTargetingBase, new() =>
        (T)Give<ActionTargetedSimple>(
            tile, made => made.targeting = made.gameObject.AddComponent<T>(one => set?.Invoke(one)), moveType).targeting!;

    /// <summary>
    /// Each row holds a name, a function that builds the component and the tiles it should accept,
    /// written in the order in which the field is enumerated: 3,3 comes before 4,1. The corpse
    /// leaves 0,1 free to enter, so that tile appears among the places for a creature, an item or a
    /// jump, while 2,1 and 2,2 are missing there. The owner counts as its own ally, which is why
    /// friends within a step are 1,1 and 2,1. A range of 0 leaves a buff only the owner and a jump
    /// nothing.
    /// </summary>
    public static TheoryData<string, Func<TargetingTests, ActionTargetingBase>, string> strategies => new()
    {
        // The owner is on 1,1, a friend on 2,1, enemies on 4,1 and 3,3, a corpse on 0,1, a rock on 2,2.
        { "enemies", test => test.Make<ActionTargetingBuff>("1,1", made => made.targetType = ActionTargetType.Enemy), "3,3 4,1" },
        {
            "friends within a step",
            test => test.Make<ActionTargetingBuff>("1,1", made => (made.targetType, made.range) = (ActionTargetType.Ally, 1)),
            "1,1 2,1"
        },
        {
            "the owner alone",
            test =>
                test.Make<ActionTargetingBuff>(
                    "1,1", made => (made.targetType, made.range) = (ActionTargetType.AnyCreature, 0)),
            "1,1"
        },
        {
            "a jump of two steps on foot",
            test => test.Make<ActionTargetingMove>("1,1", made => made.range = 2), "0,0 0,1 1,0 1,2 1,3 2,0 2,3"
        },
        { "no jump", test => test.Make<ActionTargetingMove>("1,1", made => made.range = 0), "" },
        { "room for a creature", test => test.Make<ActionTargetingPlaceCreature>("1,1", made => made.range = 1), "0,0 0,1 1,0 1,2" },
        { "room for an item", test => test.Make<ActionTargetingPlaceItem>("1,1", made => made.range = 1), "0,0 0,1 1,0 1,2" },
        { "bodies", test => test.Make<ActionTargetingRaiseCreature>("1,1"), "0,1" },
        { "no such bodies", test => test.Make<ActionTargetingRaiseCreature>("1,1", made => made.ignorePrefixes = ["Foot"]), "" },
        { "bodies that were mighty", test => test.Make<ActionTargetingRaiseMajor>("1,1"), "0,1" },
        { "next to a friend", test => test.Make<ActionTargetingProximity>("1,1"), "0,0 0,1 1,0 1,2 2,0 3,1 3,2" },
        { "next to who acts", test => test.Make<ActionTargetingProximityCurrent>("1,1"), "0,0 0,1 1,0 1,2" },
        { "near who acts, for itself", test => test.Make<ActionTargetingProximityCreature>("1,1", made => made.proximity = 0), "" },
        { "within a throw", test => test.Make<ActionTargetingThrowEnemyBack>("1,1", made => made.range = 3), "3,3 4,1" },
        {
            "a charge of one to two steps",
            test => test.Make<ActionTargetingBarbarian>("1,1", made => (made.minRange, made.maxRange) = (1, 2)), "0,0 0,1 1,0 1,2 1,3"
        },
        {
            "a flight over everything",
            test => test.Make<ActionTargetingDragonBlack>("1,1", made => (made.minRange, made.maxRange) = (2, 3)), "1,3 3,1"
        },
    };

    [Theory, MemberData(nameof(strategies))]
    public void EachTargetingComponentFindsItsTiles(string kind, Func<TargetingTests, ActionTargetingBase> make, string tiles)
    {
        // The future corpse is put down and killed before the owner is made, and the remaining
        // stacks follow, so the component is asked only about the finished field.
        PutEnemies("0,1");
        At("0,1").creature!.Die(null, null, null, null, ActionDamageFlags.None);
        var targeting = make(this);
        PutFriends("2,1");
        PutEnemies("4,1 3,3");
        Put<Obstacle>(2, 2);
        // Some strategies start from the stack whose turn it is. Here that is the owner itself.
        scene.currentStack = targeting.owner;
        var found = new List<string>();
        foreach (var tile in field)
            if (targeting.CheckTarget(tile) == ActionTargetCheckInfo.Action)
                found.Add(Name(tile));
        // The name is on both sides only so that a failure shows which row it belongs to.
        Assert.Equal((kind, tiles), (kind, string.Join(' ', found)));
    }

    /// <summary>From 0,1 with a range of two steps; an enemy can be one step farther away.</summary>
    [Theory]
    [InlineData("1,1", "", false, "2 1,3")]
    [InlineData("2,1", "", true, "0 0,1")]
    [InlineData("3,1", "", true, "0 0,1")]
    [InlineData("4,1", "", false, "1 1,1")]
    [InlineData("3,1", "2,1", false, "3 3,3")]
    public void AChargeNeedsAnUnobstructedLine(string enemy, string others, bool isTarget, string way)
    {
        // 1,1 is too near for a run, so the stack would first walk two steps to 1,3. From 4,1 it
        // is one step short and would charge from 1,1. An enemy on 2,1 blocks the line to 3,1, and
        // the way round takes three steps to 3,3.
        var targeting = Make<ActionTargetingBarbarian>("0,1", made => made.maxRange = 2);
        PutEnemies(enemy + " " + others);
        var steps = targeting.GetDistanceToAct(At(enemy), out var from);
        // CheckTarget judges from the present tile. A target that can be reached only after a walk
        // gives None, so it is accepted exactly where the steps are 0.
        var mark = isTarget ? ActionTargetCheckInfo.Action : ActionTargetCheckInfo.None;
        Assert.Equal((mark, way), (targeting.CheckTarget(At(enemy)), $"{steps} {Name(from)}"));
    }

    /// <summary>From 0,1; 2,1 and 1,2 are occupied.</summary>
    [Theory]
    [InlineData("4,1", -1, "0 0,1")]
    [InlineData("3,1", 3, "0 0,1")]
    [InlineData("4,1", 3, "1 1,1")]
    [InlineData("5,3", 2, "3 3,2")]
    [InlineData("1,1", 0, "1 1,1")]
    [InlineData("2,1", 0, "-1 -")]
    public void AStackOutOfRangeWalksBeforeItActs(string target, int range, string way)
    {
        // A range of -1 has no limit. With range 3 the stack reaches 3,1 from where it is, but for
        // 4,1 it walks one step. With range 0 it has to stand on the target itself: 1,1 is one
        // step away, while 2,1 is occupied, which gives -1 and no tile, written as a dash.
        var targeting = Make<ActionTargetingBuff>("0,1", made => made.range = range);
        PutEnemies("2,1 1,2");
        var steps = targeting.GetDistanceToAct(At(target), out var from);
        Assert.Equal(way, $"{steps} {Name(from)}");
    }

    private const ActionTargetType Enemy = ActionTargetType.Enemy;
    private const ActionTargetType Ally = ActionTargetType.Ally;

    /// <summary>
    /// The target, and how the component responds to it: accepted, refused silently, refused with a highlight, or with a
    /// message.
    /// </summary>
    public static TheoryData<string, Func<TargetingTests, ActionTargetingBuff>, Action<CreatureStack>, string> refusals
    {
        get
        {
            // A row keeps the preparation of the victim apart from the making of the component,
            // because the victim is placed only after the owner.
            var cases = new TheoryData<string, Func<TargetingTests, ActionTargetingBuff>, Action<CreatureStack>, string>();
            Add<ActionTargetingBuff>("anybody", Enemy, _ => { }, _ => { }, "chosen");
            Add<ActionTargetingBuff>("controlled friend", Ally, _ => { }, Control, "explained");
            Add<ActionTargetingImmunity>("man", Enemy, _ => { }, _ => { }, "refused");
            Add<ActionTargetingImmunity>("bones", Enemy, _ => { }, stack => Kind(stack).className = "Skeleton", "chosen");
            Add<ActionTargetingBuffAbilities>("without abilities", Enemy, _ => { }, _ => { }, "refused");
            Add<ActionTargetingBuffAbilities>("with abilities", Enemy, _ => { }, Teach, "chosen");
            Add<ActionTargetingBuffLevelConditional>("without abilities", Enemy, made => made.level = 1, _ => { }, "explained");
            Add<ActionTargetingBuffLevelConditional>("with abilities", Enemy, made => made.level = 1, Teach, "chosen");
            // The owner and its target have 10 creatures each.
            Add<ActionTargetingBuffAbilitiesConditional>(
                "too many", Enemy, made => (made.level, made.leadership) = (1, 3), stack => Promote(stack, 1, 4), "explained");
            // The limit is inclusive: ten owners with 4 each give 40, exactly the 40 of ten
            // targets. With 3 each they have only 30, and the row above is refused.
            Add<ActionTargetingBuffAbilitiesConditional>(
                "just enough", Enemy, made => (made.level, made.leadership) = (1, 4), stack => Promote(stack, 1, 4), "chosen");
            Add<ActionTargetingBuffLevel>("too high", Enemy, made => made.maxLevel = 2, stack => Promote(stack, 3, 1), "refused");
            // Without a maxLevel set, level 3 passes, so the default means no limit.
            Add<ActionTargetingBuffLevel>("no limit", Enemy, _ => { }, stack => Promote(stack, 3, 1), "chosen");
            Add<ActionTargetingBuffHeal>(
                "machine", Ally, _ => { }, stack => Kind(stack).gender = CreatureGender.Mechanism, "explained");
            Add<ActionTargetingBuffMelee>("shooter", Enemy, _ => { }, stack => stack.creature.isShooter = true, "refused");
            Add<ActionTargetingBuffRange>("shooter", Enemy, _ => { }, stack => stack.creature.isShooter = true, "chosen");
            Add<ActionTargetingBuffRange>("fighter", Enemy, _ => { }, _ => { }, "refused");
            Add<ActionTargetingBuffNoSkip>("sleeper", Ally, _ => { }, Flag(CreatureAttributes.SkipTurn), "refused");
            Add<ActionTargetingBuffPhantom>("summoned", Ally, _ => { }, stack => stack.isSummoned = true, "refused");
            // The limits apply only when they are set: here even level 9 with leadership 9 is
            // accepted.
            Add<ActionTargetingBuffPossesedControl>("no rules", Enemy, _ => { }, stack => Promote(stack, 9, 9), "chosen");
            Add<ActionTargetingBuffPossesedControl>("too high", Enemy, Strong, stack => Promote(stack, 4, 1), "explained");
            // Strong allows 10 * 5 = 50 in leadership. The target has 10 * 6 = 60; in the next row
            // it has exactly 50 and is accepted.
            Add<ActionTargetingBuffPossesedControl>("too mighty", Enemy, Strong, stack => Promote(stack, 3, 6), "explained");
            Add<ActionTargetingBuffPossesedControl>("mighty", Enemy, Strong, stack => Promote(stack, 3, 5), "chosen");
            // A patron is enough for the refusal, even if it is the stack itself.
            Add<ActionTargetingBuffPossesedControl>("shielded", Enemy, Strong, stack => stack.patron = stack, "explained");
            Add<ActionTargetingBuffDemonessControl>("man", Enemy, Strong, _ => { }, "chosen");
            Add<ActionTargetingBuffDemonessControl>(
                "woman", Enemy, Strong, stack => Kind(stack).gender = CreatureGender.Female, "refused");
            return cases;

            // Each call adds a row whose function makes a new component on 0,1. The type name goes
            // into the title, since the same description is used for several components.
            void Add<T>(string kind, ActionTargetType type, Action<T> set, Action<CreatureStack> victim, string answer)
                where T : ActionTargetingBuff, new() =>
                cases.Add($"{typeof(T).Name}: {kind}", test => test.Make<T>("0,1", made =>
                {
                    // The side is set first, so the callback of a row could still change it.
                    made.targetType = type;
                    set(made);
                }), victim, answer);
        }
    }

    private static CreatureMetadata Kind(CreatureStack stack) => stack.creature.metadata;
    private static void Strong(ActionTargetingBuffControl made) => (made.maxLevel, made.leadershipUnit) = (3, 5);

    /// <summary>
    /// Returns a function so that a row can name the flag. The attributes are marked dirty because
    /// they would otherwise not be known to have changed.
    /// </summary>
    private static Action<CreatureStack> Flag(string flag) => stack =>
    {
        stack.creature.attributes.AddFlag(flag);
        stack.SetAttributesDirty();
    };

    private static void Teach(CreatureStack stack) =>
        stack.creature.specialActions = [stack.creature.gameObject.AddComponent<ActionDummy>()];

    /// <summary>
    /// Abilities are given as well, because some components refuse a stack without them. A refusal
    /// can then come only from the level or the leadership.
    /// </summary>
    private static void Promote(CreatureStack stack, int level, int leadership)
    {
        Teach(stack);
        Kind(stack).level = level;
        Kind(stack).leadership = leadership;
    }

    /// <summary>
    /// Goes through the scene's AddEffect, so the stack really carries the effect by whose name it
    /// is recognised as controlled.
    /// </summary>
    private static void Control(CreatureStack stack) =>
        BattleScene.current.AddEffect(
            new GameObject("Control").AddComponent<AttackEffect>(made => made._className = "PossessedControl"),
            stack.player, stack, 1, null);

    [Theory, MemberData(nameof(refusals))]
    public void TouchingAnInvalidTargetExplainsTheRefusal(
        string kind, Func<TargetingTests, ActionTargetingBuff> make, Action<CreatureStack> set, string answer)
    {
        var targeting = make(this);
        var target = At("2,1");
        // The victim is put on the side that the component is meant for: ours for allies,
        // otherwise theirs.
        Stack(2, 1, targeting.targetType == Ally ? ours : theirs);
        set(target.creature!);
        Assert.Equal((kind, answer), (kind, Ask(targeting.action, target)));
        // Nobody means a stack of the other side, so it isn't marked.
        var bystander = Stack(3, 1, targeting.targetType == Ally ? theirs : ours);
        set(bystander);
        // A controlled stack is left out, because control can change the side it counts for.
        if (!bystander.IsControlled())
            Assert.Equal((kind, "refused"), (kind, Ask(targeting.action, bystander.tile)));
    }
}

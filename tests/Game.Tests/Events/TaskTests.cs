/*
 * Checks the three task slots of a player and the progress made by tasks. TaskTests works on
 * player.tasks, partly by direct calls with time advanced through Step, and partly by clicks in a
 * TaskPopup that Open shows over a prepared slot 1. TaskBattleTests needs no popup: it fills both
 * sides of a battle, fires onBattleEnd and reads the count that a single progress writes. Progress
 * only counts between Initialize and Deactivate, which subscribe it to the player's events and
 * unsubscribe it.
 */
namespace Hexbanner.Tests;

public sealed class TaskTests : SessionTest
{
    /// <summary>
    /// Read anew on each use, because Restart puts another player in place and a kept reference
    /// would show the old progress.
    /// </summary>
    private static Task tasks => player.tasks;

    public TaskTests()
    {
        player.level = 20;
        player.variables["initializeTask"] = true;
    }

    [Fact]
    public void SlotsGetDifferentTasksOfTheirTypesAndRefillAfterTheCooldown()
    {
        tasks.InitializeTasks();
        var first = Enumerable.Range(0, Task.TaskMaxCount).Select(slot => tasks.GetProgress(slot)!).ToList();
        // The order matters: the task in slot i must have type TaskTypes[i].
        Assert.Equal(Task.TaskTypes, first.Select(progress => progress.task.type));
        Assert.Equal(3, first.Select(progress => progress.id).Distinct().Count());

        var changes = 0;
        tasks.onChangeTasks.AddListener(_ => changes++);
        tasks.DeleteTask(2);
        // The cooldown of slot 2 is 28,800 seconds, or eight hours. One second before its end the
        // slot is still empty, and the last step fills it.
        tasks.Step(28_799);
        Assert.Equal((null, 1f), (tasks.GetProgress(2), tasks.GetSecondsToTask(2)));
        // Counting down alone doesn't request a save; only drawing the new task does.
        Assert.False(player.shouldSave);
        tasks.Step(1);
        Assert.NotNull(tasks.GetProgress(2));
        // Otherwise another task would be drawn if the game was killed.
        Assert.True(player.shouldSave);
        // One change is the deletion and the other the refill, so the listener isn't called for
        // mere countdown steps.
        Assert.Equal(2, changes);
    }

    /// <summary>
    /// The period is 82,800 seconds. After 80,000 of them 2,800 are left, which a paid change
    /// raises to 7,200. After 10,000 there are 72,800 left, which is above that minimum and stays
    /// as it is.
    /// </summary>
    [Theory]
    [InlineData(null, 82_800)]      // The free change restarts the period.
    [InlineData(80_000f, 7_200)]    // A paid change leaves at least two hours.
    [InlineData(10_000f, 72_800)]
    public void EachChangeDelaysTheNextFreeChange(float? waited, float left)
    {
        tasks.InitializeTasks();
        // Uses up the free change first, so the change below is a paid one. Without a waiting
        // time, the change below is the free one itself.
        if (waited is { } seconds)
        {
            tasks.ChangeTask(1);
            tasks.Step(seconds);
        }
        var old = tasks.GetProgress(1)!.id;
        Assert.True(tasks.ChangeTask(1));
        Assert.NotEqual(old, tasks.GetProgress(1)!.id);
        Assert.Equal((false, left), (tasks.isAvailableUpdate, tasks.secondsToChange));
    }

    [Fact]
    public void TaskProgressIsSavedAndRestored()
    {
        // The slots hold nothing, a known task with a count of 2, and a name that no task has. The
        // last must be read as an empty slot instead of failing.
        player.tasks.ReadJson((JObject)JValue.FromJson(
            """{"availableUpdate": false, "timeUpdate": 50, "timeTask": [1, 2, 3], "tasks": [null, {"count": 2, "name": "Materials1"}, {"name": "Gone"}]}""")!, default);
        player.AddItemResource("wood", 5);
        Save(isLocalSave: true);
        Restart();
        var record = new JObject();
        tasks.WriteJson(record);
        // The 5 wood are added to the restored 2, and the sum survives saving and restarting.
        Assert.Equal(7, record.Array("tasks")![1].Int("count"));
        Assert.True(record["tasks"].Array()![0] is null && record["tasks"].Array()![2] is null);
        Assert.Contains("7</color>/15", tasks.GetProgress(1)!.GetDescription());
        // Only the progress of the restored player handles events.
        player.AddItemResource("wood", 20);
        // 7 + 20 passes the goal of 15.
        Assert.True(tasks.GetProgress(1)!.isCompleted);
    }

    [Fact]
    public void AOneTimeTaskPaysOnceAndUnlocksTheNextOne()
    {
        var (stone, copper) = (TasksBase.Find("LeagueStone")!, TasksBase.Find("LeagueCopper")!);
        Assert.True(stone.Condition());
        Assert.False(copper.Condition());
        var diamonds = player.diamonds;
        stone.GetReward();
        // The tuple is evaluated from left to right: the first call returns the 3 stars and clears
        // them, so the second returns 0.
        Assert.Equal((diamonds + 30, 3, 0), (player.diamonds, tasks.GetPendingStars(), tasks.GetPendingStars()));
        Assert.False(stone.Condition());
        Assert.True(copper.Condition());
    }

    [Fact]
    public void TasksAreDrawnByWeight()
    {
        // Two candidates are left by the filter. More than 180 of 200 draws must be "JoinClan",
        // far from the even split that unweighted drawing would give.
        var drawn = Enumerable.Range(0, 200)
            .Select(_ => TasksBase.GetRandomTasks(task => task.className is "JoinClan" or "Register", slotType: 1)!.className)
            .CountBy(name => name).ToDictionary();
        Assert.True(drawn["JoinClan"] > 180);
        // With no candidate the result is null, which callers have to expect.
        Assert.Null(TasksBase.GetRandomTasks(_ => false, slotType: 1));
    }

    /// <summary>Two clicks send one request.</summary>
    [Fact]
    public void ACompletedTaskIsRewardedOnceByClicks()
    {
        Accept();
        // Materials1 has a goal of 15, so this task can be rewarded at once.
        var popup = Open("""{"count": 15, "name": "Materials1"}""");
        // Must be computed before the clicks, since the slot loses its progress with the reward.
        var expected = player.gold + popup._slotTask[1].progress!.task.reward;
        Click(popup._slotTask[1].applyButton);
        Click(popup._slotTask[1].applyButton);
        RunSeconds(3);
        Assert.Equal((expected, null), (player.gold, tasks.GetProgress(1)));
    }

    [Fact]
    public void APaidChangeIsRefundedWithoutAnotherTask()
    {
        var popup = Open("""{"count": 1, "name": "MarchOn"}""");
        // Lowered only after the popup is open, so that the old task stays in its slot but no
        // other one can be drawn for this level.
        player.level = 0;
        player.diamonds = 20;
        Click(popup._slotTask[1].payButton);
        Run(2);
        RunSeconds(1);
        Click(EngineObject.FindObjectOfType<PromptPopup>()!.yesButton);
        RunSeconds(1);
        Assert.True(EngineObject.FindObjectOfType<AlertPopup>() != null);
        // The diamonds are back at 20 and the old task is kept, so a failed change costs neither.
        Assert.Equal((20, "MarchOn"), (player.diamonds, tasks.GetProgress(1)!.id));
    }

    [Fact]
    public void NothingIsChargedForASlotThatRefilledDuringTheConfirmation()
    {
        var popup = Open("null");
        player.diamonds = 10_000;
        Click(popup._slotTask[1].payButton);
        RunSeconds(1);
        // Passes the whole cooldown of slot 1 while the question is still open, so the slot fills
        // itself before the answer.
        tasks.Step(Tables.TaskCooldown[1]);
        var refilled = tasks.GetProgress(1);
        Click(EngineObject.FindObjectOfType<PromptPopup>()!.yesButton);
        // The confirmed purchase must neither take diamonds nor replace the task that has just
        // arrived.
        Assert.Equal((10_000, refilled), (player.diamonds, tasks.GetProgress(1)));
    }

    /// <summary>A player of level 18 can still have a task for lower levels.</summary>
    [Fact]
    public void LevelVersionsOfATaskAreNeverActiveTogether()
    {
        // Charms1 occupies slot 1, so Charms2 must not be drawn for slot 2. The draw is random,
        // hence the hundred repetitions.
        tasks.ReadJson((JObject)JValue.FromJson("""{"tasks": [null, {"name": "Charms1"}, {"name": "Crafts2"}]}""")!, default);
        for (var change = 0; change < 100; change++)
        {
            Assert.True(tasks.ChangeTask(2));
            Assert.NotEqual("Charms2", tasks.GetProgress(2)!.id);
        }
    }

    /// <summary>
    /// Puts the given JSON into slot 1 and leaves slots 0 and 2 empty; "null" empties slot 1 too.
    /// The popup is spawned after the tasks are read, so it starts with them.
    /// </summary>
    private static TaskPopup Open(string task)
    {
        tasks.ReadJson((JObject)JValue.FromJson($$"""{"tasks": [null, {{task}}, null]}""")!, default);
        ExampleGround.Show();
        var popup = Popup.Spawn(Popup.Prototype<TaskPopup>());
        RunSeconds(1);
        return popup;
    }
}

/// <summary>The progress of tasks after a battle.</summary>
public sealed class TaskBattleTests : BattleTest
{
    /// <summary>
    /// Counts the stacks placed on both sides together, so no two get the same position.
    /// </summary>
    private int places;

    /// <summary>"+" marks a dead stack, "*" a summoned one.</summary>
    [Theory]
    [InlineData("NobodyLeftBehind", "Footman", "Wulf+", 1)]
    [InlineData("NobodyLeftBehind", "Footman Archer+", "Wulf+", 0)]
    [InlineData("NobodyLeftBehind", "Footman Archer+*", "Wulf+", 1)]
    [InlineData("KnightsOnly", "Footman Wulf*", "Wulf+", 1)]
    [InlineData("KnightsOnly", "Footman Wulf", "Wulf+", 0)]
    [InlineData("FourAreEnough", "Footman Archer Healer Wulf Bandit*", "Orc+", 1)]
    [InlineData("FourAreEnough", "Footman Archer Healer", "Orc+", 0)]
    [InlineData("ManyFoes", "Footman", "Wulf+ Bandit+ Orc", 2)]
    [InlineData("Wolves1", "Footman", "Wulf+ WulfSnow+ Orc+ Wulf", 2)]
    [InlineData("Bones2", "Footman", "Skeleton+ Orc+", 1)]
    [InlineData("Shooters1", "Archer+", "Archer+ Orc+", 1)]
    public void AVictoryAddsProgress(string name, string own, string enemies, int counted)
    {
        scene.userPlayer = Side(PlayerSide.Player);
        scene.cpuPlayer = Side(PlayerSide.Enemy);
        Fill(scene.userPlayer, own);
        Fill(scene.cpuPlayer, enemies);
        // Must be set before the event is fired, because the progress is about a victory.
        BattleResult.win = true;
        var progress = TasksBase.Find(name)!.CreateProgress();
        progress.Initialize(Player.current);
        Player.current.onBattleEnd.Fire(scene);
        progress.Deactivate(Player.current);
        // Fired again after Deactivate: a progress that was still subscribed would count the
        // battle twice.
        Player.current.onBattleEnd.Fire(scene);
        var record = new JObject();
        progress.WriteJson(record);
        // For example, Wolves1 gets 2 for the dead Wulf and WulfSnow, but nothing for the dead Orc
        // or the living Wulf. Shooters1 gets 1, as the player's own dead Archer doesn't count.
        Assert.Equal(counted, record.Int("count"));
    }

    private void Fill(BattlePlayerBase side, string army)
    {
        foreach (var entry in army.Split(' '))
        {
            var kind = CreatureMetadata.Find(entry.TrimEnd('+', '*'))!;
            // Four stacks go in a row: the fifth, with places at 4, gets 0 and 1. The increment
            // comes last, so both numbers use the same count.
            var stack = Stack(places % 4, places++ / 4, side, set: creature =>
            {
                // Copies the traits by which tasks judge a stack from the real kind to the test
                // creature.
                var metadata = creature.GetComponent<CreatureMetadata>()!;
                metadata.className = kind.className;
                metadata.faction = kind.faction;
                metadata.profession = kind.profession;
                metadata.passives = kind.passives;
            });
            stack.isDead = entry.Contains('+');
            stack.isSummoned = entry.Contains('*');
        }
    }
}

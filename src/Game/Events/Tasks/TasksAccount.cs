/*
 * Defines tasks that are finished by a state of the player, not by a count. Each definition
 * creates a nested Progress that points back to it through task and answers isReached from the
 * current player's cache whenever it is asked.
 */
namespace Hexbanner;

// Tasks that are completed by the account's status, which the server sends.

public sealed class TasksCreateOrJoinClan : TasksBase
{
    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksBase definition) : TasksStateProgress
    {
        public override TasksBase task => definition;

        /// <summary>
        /// An id of 0 means no clan. The role isn't looked at, while TasksBase.GetReward leaves
        /// candidates out when it adds stars.
        /// </summary>
        protected override bool isReached => Player.current.cache.clans.id != 0;
    }
}

public sealed class TasksLeague : TasksBase
{
    /// <summary>The task whose reward has to be taken before this one is offered; "" for none.</summary>
    public string completedTask = "";

    public int league;

    /// <summary>
    /// GetReward sets a variable under the task's name only for single-use tasks, so completedTask
    /// has to name one of those.
    /// </summary>
    public override bool Condition() =>
        base.Condition() && (completedTask == "" || Player.current.variables.Bool(completedTask));

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksLeague definition) : TasksStateProgress
    {
        public override TasksBase task => definition;

        /// <summary>
        /// A higher league counts too.
        /// </summary>
        protected override bool isReached => Tables.GetPlayerLeague(Player.current.cache.rating) >= definition.league;
    }
}

public sealed class TasksRegisterPlayer : TasksBase
{
    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksBase definition) : TasksStateProgress
    {
        public override TasksBase task => definition;

        protected override bool isReached => Player.current.cache.isRegistered;
    }
}

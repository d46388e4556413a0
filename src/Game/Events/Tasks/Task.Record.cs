/*
 * Loads and saves the state of the task slots as JSON. ReadJson fills the slots through Put, which
 * detaches the old progress and starts the new one, and WriteJson writes the same keys. A task is
 * stored as its progress's own fields plus the name by which TasksBase.Find gets the definition
 * back.
 */
namespace Hexbanner;

public sealed partial class Task
{
    public void ReadJson(JObject? value, DateTime baseTimestampUtc)
    {
        _pendingStars = 0;
        // Emptied first, so that a slot which the record omits or can't restore doesn't keep its
        // old task.
        for (var slot = 0; slot < TaskMaxCount; slot++)
            Put(slot, null);
        _timeSinceTask = new float[TaskMaxCount];
        isAvailableUpdate = value is null || value.Bool("availableUpdate");
        _timeSinceUpdate = isAvailableUpdate ? 0 : Math.Max(0, value.Float("timeUpdate"));
        var (times, tasks) = (value.Array("timeTask") ?? [], value.Array("tasks") ?? []);
        for (var slot = 0; slot < Math.Min(times.Count, TaskMaxCount); slot++)
            _timeSinceTask[slot] = Math.Max(0, times[slot].Float());
        for (var slot = 0; slot < Math.Min(tasks.Count, TaskMaxCount); slot++)
        {
            if (tasks[slot] is not JObject record || TasksBase.Find(record.String("name")) is not { } task)
                continue;
            var progress = task.CreateProgress();
            // Read before Put, so that Initialize runs on the restored progress.
            progress.ReadJson(record);
            Put(slot, progress);
        }
    }

    public void WriteJson(JObject value)
    {
        value["availableUpdate"] = isAvailableUpdate;
        if (!isAvailableUpdate)
            value["timeUpdate"] = _timeSinceUpdate;
        value["timeTask"] = _timeSinceTask.Select(seconds => (JValue)seconds).ToJArray();
        value["tasks"] = _progress.Select(Write).ToJArray();
    }

    private static JValue? Write(TasksProgress? progress)
    {
        if (progress is null)
            return null;
        var record = new JObject();
        progress.WriteJson(record);
        record["name"] = progress.id;
        return record;
    }
}

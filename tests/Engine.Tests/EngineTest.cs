[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Hexbanner.Engine.Tests;

/// <summary>An empty world for each test; an error in the log that the test did not ask for fails it.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<string> errors = [];

    protected EngineTest()
    {
        World.Reset();
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        };
    }

    protected static void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            World.StepFrame(Time.Step);
    }

    public virtual void Dispose()
    {
        World.Reset();
        Assert.True(errors.Count == 0, string.Join("\n", errors));
        GC.SuppressFinalize(this);
    }
}

namespace Hexbanner.Workbench;

/// <summary>A measured value with its goal and alarm thresholds. A goal above the alarm means that higher values are better.</summary>
internal sealed record Measured(string name, double value, string unit, double goal, double alarm)
{
    private bool isMoreBetter => goal > alarm;

    public bool isAlarming => isMoreBetter ? value < alarm : value > alarm;

    public bool meetsGoal => isMoreBetter ? value >= goal : value <= goal;
}

/// <summary>Marks a static method that returns measured values: <see cref="IEnumerable{T}"/> of <see cref="Measured"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class BenchmarkAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

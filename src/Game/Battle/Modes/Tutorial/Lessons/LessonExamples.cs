namespace Hexbanner;

/// <summary>The tutorials that run within normal battles. With <c>--play</c> a scripted player follows them.</summary>
internal static class LessonExamples
{
    [Example("lesson-spells")]
    private static void Spells() => Show(SpellTutorial.Variable);

    [Example("lesson-special")]
    private static void Special() => Show(SpecialTutorial.Variable);

    private static void Show(string due)
    {
        PracticeBattle.Open();
        Player.current.variables.Remove(due);
    }
}

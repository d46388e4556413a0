using System.Collections;
using System.Runtime.CompilerServices;

namespace Hexbanner;

/// <summary>
/// The map script of the campaign. Node events call these methods by name. Methods with a parameter get the event that called
/// them.
/// </summary>
public sealed partial class AdventureWorldMapScript : WorldMapScript
{
    /// <summary>Placeholder for the portrait of the player's current hero.</summary>
    private const string Hero = "hero";

    /// <summary>Placeholder for a line in which the speaker says nothing.</summary>
    private const int Silence = 0;

    /// <summary>Consecutive lines of one speaker.</summary>
    /// <param name="portrait">A sprite of the bundle "Faces", or <see cref="Hero"/>; null for a text without a speaker.</param>
    /// <param name="lines">The numbers of the lines in the text keys.</param>
    private readonly record struct Speech(string? portrait, bool isLeft, int[] lines);

    private static Speech Left(string portrait, params int[] lines) => new(portrait, true, lines);
    private static Speech Right(string portrait, params int[] lines) => new(portrait, false, lines);
    private static Speech Nobody(params int[] lines) => new(null, false, lines);

    private static string Text(int line, [CallerMemberName] string scene = "") =>
        Localization.GetMessage($"AdventureWorldMapScript.{scene}.{line}");

    /// <summary>Shows a dialogue and waits until it is closed.</summary>
    /// <param name="scene">The method name in the text keys.</param>
    private IEnumerator Talk(Speech[] speeches, [CallerMemberName] string scene = "")
    {
        var chat = map.OpenChat();
        try
        {
            foreach (var speech in speeches)
                foreach (var line in speech.lines)
                    yield return Speak(chat, speech, line == Silence ? "..." : Text(line, scene));
            yield return chat.Close();
        }
        finally
        {
            // After an exception the box would stay open forever.
            if (chat != null)
                Destroy(chat.gameObject);
        }
    }

    private static Routine Speak(Chat chat, Speech speech, string text)
    {
        var portrait = speech.portrait == Hero ? GetCurrentHeroPortrait() : speech.portrait;
        if (portrait is null)
            return chat.SpeakEmpty(text, 0);
        return speech.isLeft ? chat.SpeakLeft(portrait, text, 0) : chat.SpeakRight(portrait, text, 0);
    }

    /// <summary>The portrait of one of the creatures with which a faction begins.</summary>
    /// <param name="index">1 for the melee creature, otherwise the ranged one.</param>
    private static string GetMinionPortrait(CreatureFaction faction, int index) => faction switch
    {
        CreatureFaction.Knights when index != 1 => "face_archer",
        CreatureFaction.Pirates => index == 1 ? "face_shipboy" : "face_pirate",
        CreatureFaction.Northern => index == 1 ? "face_neophyte" : "face_archer_ice",
        _ => "face_peasant",
    };
}

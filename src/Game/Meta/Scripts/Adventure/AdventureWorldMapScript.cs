using System.Collections;
using System.Runtime.CompilerServices;

namespace Hexbanner;

/// <summary>
/// The story of the campaign map. Events of its nodes start these methods by name, with themselves as the argument for
/// those that take one.
/// </summary>
public sealed partial class AdventureWorldMapScript : WorldMapScript
{
    /// <summary>Stands for the portrait of the player's current hero.</summary>
    private const string Hero = "hero";

    /// <summary>Stands for a line in which somebody only looks at the player.</summary>
    private const int Silence = 0;

    /// <summary>Lines that one speaker says in a row.</summary>
    /// <param name="portrait">A face of the bundle "Faces", or <see cref="Hero"/>; null for a text that nobody says.</param>
    /// <param name="lines">The numbers of their texts.</param>
    private readonly record struct Speech(string? portrait, bool isLeft, int[] lines);

    private static Speech Left(string portrait, params int[] lines) => new(portrait, true, lines);
    private static Speech Right(string portrait, params int[] lines) => new(portrait, false, lines);
    private static Speech Nobody(params int[] lines) => new(null, false, lines);

    private static string Text(int line, [CallerMemberName] string scene = "") =>
        Localization.GetMessage($"AdventureWorldMapScript.{scene}.{line}");

    /// <summary>Opens the dialogue box, speaks the lines, and closes it.</summary>
    /// <param name="scene">The method of the story that the texts are named after.</param>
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
            // After a failure the box would cover the map for good.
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

    /// <summary>One of the soldiers with whom a faction begins.</summary>
    /// <param name="index">1 for the one who fights hand to hand, any other number for the archer.</param>
    private static string GetMinionPortrait(CreatureFaction faction, int index) => faction switch
    {
        CreatureFaction.Knights when index != 1 => "face_archer",
        CreatureFaction.Pirates => index == 1 ? "face_shipboy" : "face_pirate",
        CreatureFaction.Northern => index == 1 ? "face_neophyte" : "face_archer_ice",
        _ => "face_peasant",
    };
}

/*
 * Builds a scene with a camera, a row of indicators made from their templates, and two speech
 * bubbles facing each other's way, so that their looks can be compared without a battle.
 */
namespace Hexbanner;

/// <summary>All floating indicators side by side, and a hero's speech bubble.</summary>
internal static class IndicatorExample
{
    private static readonly string[] shown =
        ["Damage", "CriticalDamage", "RawDamage", "Healing", "CoinsIndicator", "Miss", "Evasion", "Effect"];

    [Example("indicators")]
    private static void Show()
    {
        new GameObject("Camera").AddComponent<Camera>().background = Color.Hex("#8FA65A");
        for (var i = 0; i < shown.Length; i++)
        {
            var made = EngineObject.Instantiate(Templates.Load<FieldTileIndicator>("Indicators/" + shown[i])!);
            // The eight indicators are 150 apart, from x = -450 to x = 600.
            made.transform.position = new Vector3(-450 + i * 150, 120, 0);
            // Indicators without a label are left as their template made them.
            if (made.value != null)
                made.value.text = "1280";
            if (made is EffectFieldTileIndicator effect)
                effect.Configure(up: false, EffectFieldTileIndicatorType.Defense, 1);
        }
        ShowBubble(-300, "#Well fought! But wait until you meet my dragons.", isMirrored: false);
        ShowBubble(300, "#Ha!", isMirrored: true);
    }

    /// <summary>
    /// The first character of the message is the "#" that marks free text, and is cut off before
    /// display.
    /// </summary>
    private static void ShowBubble(float x, string message, bool isMirrored)
    {
        var bubble = EngineObject.Instantiate(Templates.Load<BattleHeroBubble>("Battle/HeroBubble")!, new Vector3(x, -150, 0));
        bubble.ShowMessage(message[1..]);
        if (isMirrored)
            bubble.Mirror();
    }
}

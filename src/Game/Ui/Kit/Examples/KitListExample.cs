/*
 * Builds a treasure window with tabs and a scrolling list on the left and a tooltip, round buttons
 * and a buy button on the right. Template creates it and calls FillList for the rows; Show
 * instantiates the template in front of a camera of its own. No handlers are attached here to the
 * tabs or buttons.
 */
namespace Hexbanner;

/// <summary>Tabs, slots, tooltips and a scrolling list.</summary>
internal static class KitListExample
{
    private const int Rows = 12;

    [Template("Examples/KitList")]
    private static GameObject Template()
    {
        var root = new GameObject("KitListExample");
        var at = root.transform;
        root.AddComponent<QvOpacityController>();
        root.AddComponent<TouchLayerArea>(it => it.FullScreen = true);
        Kit.Window(at, "Treasures", 820, 600);
        Kit.Tabs(at, -150, 212, 130, "Items", "Chests", "Runes");
        Kit.Sheet(at, -150, -46, 440, 470);
        // Twelve rows of 100 make 1200 of content for a view 450 high. The 100 has to match the
        // row spacing in FillList.
        FillList(Kit.Scroll(at, -150, -46, 420, 450, Rows * 100).content);
        Kit.TooltipCard(
            at, "Sunblade", "Strikes once more when the first blow <color=#FFD27A>fells</color> its enemy.", 234, 200, 280);
        Kit.RoundButton(at, "icon_glass", 160, -60, 60);
        Kit.RoundButton(at, "lock", 240, -60, 60, "violet");
        Kit.RoundButton(at, "tick", 320, -60, 60, "green");
        Kit.Selection(at, 240, -60, 80, 80);
        Kit.Button(at, "Buy", 234, -220, 220, 64, ButtonLook.Main, "coin");
        return root;
    }

    private static void FillList(Transform list)
    {
        for (var i = 0; i < Rows; i++)
        {
            // Row centres go from -50, half a row below the top, down to -1150. The insets are 92
            // high, which leaves a gap of 8.
            var y = -50 - 100 * i;
            Kit.Inset(list, 0, y, 400, 92);
            // The remainder starts the rarities over when the rows outnumber them. The slots count
            // from +0 to +11, while the names beside them count from 1 to 12.
            Kit.Slot(list, -150, y, 80).Show(QvSpriteBundle.Load("Items"), "WeaponGold", i % Kit.Rarities, "+" + i);
            Kit.Label(list, "Sunblade " + (i + 1), -96, y + 16, TextLook.PaperBold, size: 24, TextAnchor.MiddleLeft);
            Kit.Label(list, "A blade of the old kings", -96, y - 16, TextLook.PaperNote, size: 20, TextAnchor.MiddleLeft);
        }
    }

    [Example("kit-list")]
    private static void Show()
    {
        new GameObject("camera").AddComponent<Camera>(it => it.background = Color.Hex("#6E8F6A"))
            .transform.localPosition = new Vector3(0, 0, -100);
        EngineObject.Instantiate(Templates.Load("Examples/KitList")!);
    }
}

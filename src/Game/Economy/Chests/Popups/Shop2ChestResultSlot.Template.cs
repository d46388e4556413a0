/*
 * Builds in code the template of an open reward slot for one rarity, with frame, icon, animated
 * figure, captions and corner badges. Texts and icons start empty, since the instances made from
 * the template are filled by the Configure methods of the other half of this class. The badges are
 * built last and start hidden, so a slot shows only those that its reward turns on.
 */
namespace Hexbanner;

public sealed partial class Shop2ChestResultSlot
{
    /// <summary>
    /// Also the measure for icons: ShowIcon fits the longer side of a creature to 0.84 × 156 = 131
    /// units and of other rewards to about 112.
    /// </summary>
    public const float Size = 156;

    /// <param name="rarity">The colour of the frame, from 0 to 5.</param>
    public static Shop2ChestResultSlot Prototype(int rarity) => Templates.Of(() =>
    {
        var at = new GameObject("Shop2ChestResultSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<Shop2ChestResultSlot>(it =>
        {
            it.opacityController = node;
            if (rarity > 0)
            {
                var glow = Kit.Sprite(at, "halo", 0, 0, Size * 2.1f, "Celebration");
                glow.startColor = Kit.RarityColor(rarity);
                glow.startOpacity = 0.8f;
            }
            Kit.Sprite(at, "slot_" + rarity, 0, 0, Size);
            it.image = Kit.Sprite(at, "", 0, 1);
            it.clip = Kit.Clip(at, 0, -58, 0.62f);
            // Hangs from its top edge at -82 and grows downwards. The help message starts 32 units
            // lower, and ShowHelpMessage moves it down further for each extra line of a name.
            it.bottomLabel = Kit.Label(at, "", 0, -Size / 2 - 4, TextLook.Button, 24, TextAnchor.UpperCenter);
            it.bottomLabel.requiredTextMesh.lineSpacing = 0.85f;
            FitText.Add(it.bottomLabel, Size + 20);
            it.bottomIcon = Kit.Sprite(at, "", 48, -Size / 2 - 20);
            it.bottomIcon.startScale = new Vector2(0.6f);
            it.helpMessage = Kit.Label(at, "", 0, -Size / 2 - 36, TextLook.Button, 20, TextAnchor.UpperCenter, Size + 20);
            AddCorners(it, at);
        });
    });

    /// <summary>
    /// The comment and spell groups share the height 72 and would overlap, so Configure shows at
    /// most one of them.
    /// </summary>
    private static void AddCorners(Shop2ChestResultSlot it, Transform at)
    {
        var comment = Kit.Group(at, "comment", 36, Size / 2 - 6);
        it.commentOpacity = Kit.Node(comment);
        Kit.Stretched(comment, "plate_count", 6, 0, 86, 34);
        it.commentLabel = Kit.Label(comment, "", 6, 0, TextLook.Digits, 23);
        FitText.Add(it.commentLabel, 76);
        var spell = Kit.Group(at, "spell", 0, Size / 2 - 6);
        it.spellOpacity = Kit.Node(spell);
        Kit.Stretched(spell, "plate_count", 36, 0, 100, 38);
        it.spellCount = Kit.Label(spell, "", 36, 0, TextLook.Digits, 22);
        Kit.Sprite(spell, "xp", -62, 2, 58);
        it.spellLevel = Kit.Label(spell, "", -62, 0, TextLook.Button, 22);
        it.hintButton = Kit.PictureButton(at, "button_hint", Size / 2 - 8, Size / 2 - 8);
        // Stays disabled as well as invisible until ConfigureAsForgeItem turns both on.
        it.hintButton.IsEnabled = false;
        it.hintButton.GetComponent<QvSprite>()!.startOpacity = 0;
        it.commentOpacity.startOpacity = 0;
        it.spellOpacity.startOpacity = 0;
    }
}

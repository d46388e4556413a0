/*
 * Builds the prototype of the reward popup in code and spawns two examples of it. Kit.Popup hands
 * the new popup and its root to Fill, which creates the elements and stores them in the popup's
 * public fields; AddPicture does the same for what belongs to the picture. Text, picture, caption
 * and hint start empty or hidden, and the Create methods fill in what a particular reward needs.
 */
namespace Hexbanner;

public partial class RewardPopup
{
    [Template("Popups/RewardPopup")]
    private static RewardPopup Template() => Kit.Popup<RewardPopup>(Fill);

    /// <summary>Shared by templates that add more elements.</summary>
    protected static void Fill(RewardPopup it, Transform at)
    {
        it.celebration = Kit.Celebration(at, 1400).At(0, 60);
        var back = Kit.Panel(at, 0, 0, 580, 520);
        it.backgroundSprite = back;
        it.text = Kit.Label(at, "", 0, 0, TextLook.Paper, size: 24);
        it.okButton = Kit.Button(at, Localization.GetMessage("RewardPopup.Take"), 0, -196, 250, 66, ButtonLook.Main);
        it.okButton.TriggerOnCancel = true;
        var head = Kit.Group(at, "head", 0, 260);
        it.title = Kit.Ribbon(head, Localization.GetMessage("RewardPopup.Title"), 0, 0, 36, maxWidth: 420);
        AddPicture(it, head);
        // OnConfigure requests this sound and OnOpen plays it.
        it.sound = "ui_reward";
        it.openSound = "";
        // Comes last because it takes the panel, text, head and button made above. SetText calls
        // its Fit after each change of the text, so it must be set before a popup is created.
        it.window = new MessageWindow(back, it.text, [head], [it.okButton.transform], topMargin: 310);
    }

    private static void AddPicture(RewardPopup it, Transform head)
    {
        // Relative to the head, which is at 260, so the middle of the picture is at 260 - 178 = 82
        // in the popup.
        const float Middle = -178;
        Kit.Stretched(head, "stage_gold", 0, Middle, 330, 240);
        it.image = Kit.Sprite(head, "", 0, Middle);
        it.image.startScale = new Vector2(2.1f);
        it.figure = Kit.Figure(head, 168, widest: 300).At(0, Middle - 104);
        it.clip = Kit.Clip(head, 0, Middle - 100, 1.05f);
        // Only the Create overload that takes a clip switches it on.
        it.clip.gameObject.SetActive(false);
        var caption = Kit.Group(head, "caption", 150, Middle - 92);
        it.imageTextOpacityController = Kit.Node(caption);
        it.imageText = Kit.Label(caption, "", 0, 0, TextLook.Digits, size: 34, TextAnchor.MiddleRight);
        it.imageTextOpacityController.startOpacity = 0;
        it.hintButton = Kit.PictureButton(head, "button_hint", 154, Middle + 108);
        // Disabled as well as transparent; SetHint reverses both together.
        it.hintButton.IsEnabled = false;
        it.hintSprite = it.hintButton.GetComponent<QvSprite>()!;
        it.hintSprite.startOpacity = 0;
    }

    [Example("reward")]
    private static void Show()
    {
        ExampleGround.Show();
        // The hint is real, but a click on its button does nothing here.
        Create("The king's second-best sword. He says that he never liked the first one anyway.",
            QvSpriteBundle.Load("Items"), "WeaponGold").SetHint(Item.Find("WeaponSwordRed")!.GetHint(null, 0), static () => { });
    }

    [Example("reward-creature")]
    private static void ShowCreature()
    {
        ExampleGround.Show();
        var bear = CreatureMetadata.Find("Bear")!;
        Create(bear, "A bear wants to join you. Nobody had the courage to say no.", "×3");
    }
}

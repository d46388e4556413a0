/*
 * Cross-fades from the picture of the ordered grade to that of the amulet received, with a
 * celebration and a sound. OnConfigure loads both pictures and the sound, OnAppear starts Wait,
 * and Wait runs Reveal when the delay is over. OnCloseTap can cut the delay short, and closes the
 * popup after the reveal. _routine and _waiting tell it which phase is running, so they must
 * change together with the coroutines.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Reveals a crafted amulet: first the ordered grade, then the amulet that was drawn.</summary>
public sealed class CraftAmuletInfoPopup : Popup
{
    private const float FadeSeconds = 0.5f;
    private const int TextWrap = 34;
    private const float IconSize = 190;

    /// <summary>Seconds until the result is revealed.</summary>
    public float timePaticle = 1.5f;

    public Celebration celebration;
    public QvTextMesh _title;
    public QvTextMesh _description;
    public QvSprite _image;

    /// <summary>Sprite of the result, which replaces the first one in a cross-fade.</summary>
    public QvSprite imageCraft;

    public QvSpriteButton _okButton;

    // Set by who opens the popup.
    public Item? item;

    /// <summary>The ordered grade and the resulting one, from 0.</summary>
    public int itemLevelCraft, itemLevelResult;

    /// <summary>
    /// True from the start of Reveal on, and not reset.
    /// </summary>
    private bool _waiting;
    /// <summary>
    /// Wait or, after an early tap, Reveal; null once the reveal is complete.
    /// </summary>
    private Routine? _routine;
    /// <summary>
    /// Requested in OnConfigure, ahead of the reveal that plays it, and released in OnDestroyed.
    /// </summary>
    private QvSound? _sound;

    private bool isBetter => itemLevelCraft < itemLevelResult;

    [Template("Popups/CraftAmuletInfoPopup")]
    private static CraftAmuletInfoPopup Template() => Kit.Popup<CraftAmuletInfoPopup>((it, at) =>
    {
        const float Stage = 260;
        it.celebration = Kit.Celebration(at, 1400);
        var window = Kit.Window(at, "CraftAmuletInfoPopup.CreateRandAmulet", WindowStyle.Forge, 600, 500, hasClose: false);
        it.backgroundSprite = window.back;
        it._title = window.title;
        var stage = Kit.Cell(window.content, Stage, Stage);
        Kit.Stretched(stage, "stage_violet", 0, 0, Stage, Stage);
        it._image = Kit.Sprite(stage, "", 0, 0);
        it.imageCraft = Kit.Sprite(stage, "", 0, 0);
        it.imageCraft.startOpacity = 0;
        it._description = Kit.Text(window.content, "CraftAmuletInfoPopup.CreateAmulet", TextLook.Paper, 26);
        it._okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        it._okButton.TriggerOnCancel = true;
        it.openSound = "ui_craft";
    });

    [Example("amulet-made")]
    private static void Show()
    {
        ExampleGround.Show();
        CommonUI.current.MakeCraftAmuletInfoPopup(Item.Find("AmuletMage")!, 1, 2);
    }

    protected override void OnConfigure()
    {
        // Limits the grade before it indexes allAmuletKind and before isBetter picks the sound.
        itemLevelCraft = Math.Clamp(itemLevelCraft, 0, Player.current.cache.vars.topAmulet);
        if (item == null)
            return;
        _image.ShowFitted(item.iconBundle, "Craft" + Tables.allAmuletKind[itemLevelCraft], IconSize);
        imageCraft.ShowFitted(item.iconBundle, item.GetIconSprite(null, itemLevelResult), IconSize);
        _okButton.Tap = OnCloseTap;
        _sound = QvSoundManager.current.RequestSound(isBetter ? "ui_upgrade" : "ui_notify");
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        QvSoundManager.current.ReleaseSound(_sound);
    }

    protected override void OnAppear()
    {
        if (item != null)
            _routine = StartCoroutine(Wait());
    }

    private IEnumerator Wait()
    {
        yield return new WaitSeconds(timePaticle);
        yield return Reveal();
    }

    private IEnumerator Reveal()
    {
        _waiting = true;
        celebration.Begin(Math.Min(itemLevelResult, Kit.Rarities - 1));
        QvSoundManager.current.PlaySound(_sound);
        for (var time = 0f; time < FadeSeconds; time += Time.unscaledDelta)
        {
            var share = time / FadeSeconds;
            _image.opacity = 1 - share;
            imageCraft.opacity = share;
            // Fades the text out and in again: 0.5 at a quarter of the time, 0 at half, 0.5 at
            // three quarters. ShowText replaces the words soon after the middle, while they are
            // faint.
            _description.opacity = MathF.Abs(1 - 2 * share);
            if (share > 0.5f)
                ShowText();
            yield return null;
        }
        // The loop ends before share reaches 1, and one slow frame can skip its second half, so
        // the text and the final opacities are set here.
        ShowText();
        _image.opacity = 0;
        imageCraft.opacity = 1;
        _description.opacity = 1;
        // Lets the next tap close the popup.
        _routine = null;
    }

    /// <summary>
    /// Trim removes the space that an empty second argument can leave at the end.
    /// </summary>
    private void ShowText() => _description.text = QvText.WrapEvenly(
        Localization.GetMessageFormat("CraftAmuletInfoPopup.YouCreate", item!.GetTitle(null, itemLevelResult),
            isBetter ? Localization.GetMessage("CraftAmuletInfoPopup.Hooray") : "").Trim(), TextWrap);

    /// <summary>A tap during the initial wait starts the reveal at once; taps during the reveal are ignored.</summary>
    private void OnCloseTap(QvButtonBase button)
    {
        if (_routine is not { isDone: false })
            Close();
        else if (!_waiting)
        {
            // Otherwise Wait would go on and start a second reveal.
            StopCoroutine(_routine);
            _routine = StartCoroutine(Reveal());
        }
    }
}

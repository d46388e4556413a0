using System.Collections;

namespace Hexbanner;

/// <summary>One reward, in a frame with the colour of its rarity.</summary>
public sealed partial class Shop2ChestResultSlot : Component
{
    private const float OpenSeconds = 0.3f;

    /// <summary>The height of the texts below the frame and of the badges above it, which the tooltip must not cover.</summary>
    private const float CaptionHeight = 84, BadgeHeight = 26;

    /// <summary>Names with more letters than this take two lines.</summary>
    private const int LongestLine = 16;

    private const float LineHeight = 26;

    private static readonly Color reached = Color.Hex("#9ACD32"), onTheWay = Color.Hex("#E5E500"), special = Color.Hex("#FFB648");

    public QvOpacityController opacityController;
    public QvSprite image;
    public ClipController clip;
    public QvTextMesh bottomLabel;
    public QvSprite bottomIcon;
    public QvOpacityController commentOpacity;
    public QvTextMesh commentLabel;
    public QvSpriteButton hintButton;
    public QvTextMesh helpMessage;

    /// <summary>Contains the labels that only known spells have.</summary>
    public QvOpacityController spellOpacity;

    public QvTextMesh spellCount;
    public QvTextMesh spellLevel;

    /// <summary>Whether the player only gets the reward after he has seen it.</summary>
    public bool isPreview;

    /// <param name="forceEmpty">Hides the note that a spell is for another hero.</param>
    public void Configure(ChestResult result, bool forceEmpty)
    {
        if (result.hint is not null)
            AddHintArea().Explain(() => result.hint);
        if (result is ChestResultScroll { isNew: false } scroll)
        {
            ConfigureAsSpell(scroll, forceEmpty);
            return;
        }
        ShowIcon(result);
        result.ConfigureBottomText(bottomLabel);
        result.ConfigureBottomSprite(bottomIcon);
        ShowHelpMessage(result, false);
        commentLabel.text = result.GetComment() ?? "";
        commentOpacity.opacity = commentLabel.text == "" ? 0 : 1;
    }

    /// <summary>Shows the progress to the next level of the spell, including the new slices.</summary>
    public void ConfigureAsSpell(ChestResultScroll scroll, bool forceEmpty)
    {
        var has = 0;
        var next = 0;
        var last = 0;
        if (scroll.spell is { } spell && Player.current.GetAvailableSpellNew(spell.name) is { } owned)
        {
            has = owned.sliceCount + (isPreview ? scroll.amount : 0);
            var level = spell.GetLevelSpell(has);
            last = spell.levels[^1];
            next = has == spell.levels[level] ? has : spell.levels.AtLevel(level + 1);
            spellLevel.text = (level + 1).ToString();
        }
        spellOpacity.opacity = 1;
        ShowIcon(scroll);
        if (has >= last)
            bottomLabel.text = Utilities.Paint(CommonUI.current.whiteColor, Localization.GetMessage("ChestResult.Max2"));
        else if (has == next)
            bottomLabel.text = Utilities.Paint(reached, Localization.GetMessage("LevelUp.NewLevelTitle2"));
        else
            scroll.ConfigureBottomText(bottomLabel);
        spellCount.text = $"{Utilities.Paint(has >= last || has == next ? reached : onTheWay, has.ToString())}/{next}";
        ShowHelpMessage(scroll, forceEmpty);
    }

    /// <summary>Shows an item that the heaven forge can make, with its chance.</summary>
    public void ConfigureAsForgeItem(ChestResultItem item, int percent, bool extraColor)
    {
        const string Chance = "HeroItemsEnchantPopupButton.Chance1";
        ShowIcon(item);
        item.ConfigureBottomText(bottomLabel);
        var text = $"{bottomLabel.text}\n{Localization.GetMessage(Chance)} {(Localization.isRightPercentLanguage ? $"{percent}%" : $"%{percent}")}";
        if (extraColor)
            image.transform.localScale = new Vector3(1.12f, 1.12f, 1);
        bottomLabel.SetLocalizedText(Chance, extraColor ? Utilities.Paint(special, text) : text);
        commentOpacity.opacity = 0;
        hintButton.GetComponent<QvSprite>()!.opacity = 1;
        hintButton.IsEnabled = true;
        if (item.item is not { } made)
            return;
        hintButton.Tap = _ => made.ShowHint(Player.current.GetItem(made));
        hintButton.Explain(Describe);
        AddHintArea().Explain(Describe);

        Hint? Describe() => made.GetHint(Player.current.GetItem(made));
    }

    private QvButton AddHintArea() =>
        Kit.HintArea(transform, 0, (BadgeHeight - CaptionHeight) / 2, Size, Size + CaptionHeight + BadgeHeight);

    /// <summary>Leaves only name and rareness.</summary>
    public void HideNote() => helpMessage.text = helpMessage.text?.Split('\n')[0];

    /// <summary>Shows the name of the reward, with its rareness and the note about it in small letters below.</summary>
    private void ShowHelpMessage(ChestResult result, bool forceEmpty)
    {
        result.SetHelpMessage(helpMessage, forceEmpty);
        var (title, rest) = (GetName(result), bottomLabel.text);
        if (title == "")
            return;
        // The gold for a spell that can't grow any more stays beside its coin.
        if (result is ChestResultScroll { isFullStack: true })
            rest = title;
        else
        {
            bottomLabel.text = QvText.WrapEvenly(title, LongestLine);
            helpMessage.transform.localPosition -= new Vector3(0, bottomLabel.text!.Count('\n') * LineHeight, 0);
        }
        helpMessage.text = $"{rest}\n{helpMessage.text}".Trim();
    }

    /// <summary>The name of a reward whose bottom label only tells its rareness.</summary>
    private static string GetName(ChestResult result) => result switch
    {
        // The bubble says "New!" in place of the number.
        ChestResultUnit { creature: { } creature, isNew: true } unit => $"{creature.title} × {Tables.FormatAmount(unit.amount)}",
        ChestResultUnit { creature: { } creature } => creature.title,
        // The badge shows the total.
        ChestResultScroll { spell: { } spell, isNew: false, isFullStack: false } pages => $"{spell.title} +{pages.amount}",
        ChestResultScroll { spell: { } spell } => spell.title,
        ChestResultResources found => found.resource.GetTitle(),
        _ => "",
    };

    /// <summary>Scales the icon to the frame. Creatures fill it; other rewards have a margin.</summary>
    private void ShowIcon(ChestResult result)
    {
        result.ConfigureSprite(image, clip);
        if (image.GetSpriteArea(Vector2.One, Vector2.Zero) is not { width: > 0 } area)
            return;
        var scale = Size * (result is ChestResultUnit ? 0.84f : 0.72f) / Math.Max(area.width, area.height);
        image.SetScaleOffset(new Vector2(scale), -area.center * scale);
    }

    protected override void WhenStarted() => StartCoroutine(SpringOpen());

    private IEnumerator SpringOpen()
    {
        for (var time = 0f; time < OpenSeconds; time += Time.unscaledDelta)
        {
            var scale = Easings.easeOutBack(0.6f, 1, time / OpenSeconds);
            transform.localScale = new Vector3(scale, scale, 1);
            yield return null;
        }
        transform.localScale = Vector3.One;
    }
}

namespace Hexbanner;

/// <summary>A clan in a list. A tap on the row opens the clan.</summary>
public sealed class ClanRow : Component
{
    public const float Width = 800;
    public const float Height = 58;

    /// <summary>The height of the head above the rows, which has an icon for each column.</summary>
    public const float Head = 38;

    private const float First = 130, Second = 240, Third = 350;
    private const float IconSize = 36;
    private const float MaxSizeWidthNameClan = 405;

    /// <summary>The left edge of the name, with an icon before it and without.</summary>
    private const float NameAfterIcon = 62 - Width / 2, NameAlone = 16 - Width / 2;

    public QvOpacityController node;
    public QvSprite icon;
    public QvTextMesh nameLabel;
    public QvTextMesh[] values = [];
    public QvButton button;

    /// <summary>Who can join, as the icon shows; null without an icon.</summary>
    private ClanEntryType? entry;

    /// <summary>Adds the rows of a list, and the icons above the columns for rating and members.</summary>
    /// <param name="rating">The name of the first column, from ClanColumns.json.</param>
    public static ClanRow[] AddList(Transform at, int count, string rating)
    {
        var top = (Head + count * Height) / 2;
        var hints = ButtonHints.Add(at);
        Explain(hints, Kit.Sprite(at, "medal", First, top - Head / 2, 32), rating);
        Explain(hints, Kit.Sprite(at, "icon_members", Second, top - Head / 2, 32), "Members");
        ClanRow[] rows = [.. Enumerable.Range(0, count).Select(i => Add(at, top - Head - (i + 0.5f) * Height))];
        foreach (var row in rows)
            hints.Explain(Kit.HintArea(row.icon.transform, 0, 0, 48, 48), () => row.entry is { } entry ? new Hint(
                "", Localization.GetMessage("ClanColumns." + entry)) : null);
        return rows;
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => Enum.GetNames<ClanEntryType>().Select(entry => "ClanColumns." + entry);

    /// <summary>Adds the icon above the last column, for what the clan event counts.</summary>
    public static QvSprite AddEventSign(Transform at, int count)
    {
        var sign = Kit.Sprite(at, "star", Third, (count * Height + Head) / 2 - Head / 2, 32);
        Explain(ButtonHints.Add(at), sign, "Event");
        return sign;
    }

    /// <summary>Names a column that only has an icon.</summary>
    internal static void Explain(ButtonHints hints, QvSprite icon, string column) => hints.Explain(
        Kit.HintArea(icon.transform, 0, 0, 48, 36), () => new Hint(Localization.GetMessage("ClanColumns." + column)));

    private static ClanRow Add(Transform at, float y) => Kit.Group(at, "clan", 0, y).gameObject.AddComponent<ClanRow>(it =>
    {
        it.node = Kit.Node(it.transform);
        var row = it.transform;
        Kit.Inset(row, 0, 0, Width, Height - 6);
        it.icon = Kit.Sprite(row, "", 30 - Width / 2, 0);
        it.nameLabel = Kit.Label(row, "", NameAfterIcon, 0, TextLook.PaperBold, 24, TextAnchor.MiddleLeft);
        it.values = [.. new[] { First, Second, Third }.Select(x => Kit.Label(row, "", x, 0, TextLook.Paper, 23))];
        it.button = Kit.TapArea(row, 0, 0, Width, Height - 6);
    });

    public void Clear() => node.opacity = 0;

    /// <param name="entry">Who can join, shown as an icon before the name; null for no icon.</param>
    public void Show(string name, ClanEntryType? entry, params ReadOnlySpan<string> numbers)
    {
        this.entry = entry;
        node.opacity = 1;
        nameLabel.text = name.EscapeMarkup();
        Utilities.ScaleTextWidth(nameLabel, MaxSizeWidthNameClan);
        nameLabel.transform.localPosition = new Vector3(entry is null ? NameAlone : NameAfterIcon, 0, 0);
        if (entry is null)
            icon.Play(null);
        else
            icon.ShowFitted(QvSpriteBundle.Load("Duels"), entry.ToString()!, IconSize);
        for (var i = 0; i < values.Length; i++)
            values[i].text = numbers[i];
    }

    /// <summary>Highlights the player's own clan.</summary>
    public void Mark(bool isOwn)
    {
        nameLabel.color = isOwn ? CommonUI.current.positiveColor : TextLook.PaperBold.ink;
        foreach (var value in values)
            value.color = isOwn ? CommonUI.current.positiveColor : TextLook.Paper.ink;
    }
}

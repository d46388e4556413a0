namespace Hexbanner;

// Popups and dialogues that events and the map script use.
public partial class WorldMap
{
    private const float PopupDepth = 20;
    private const float ChatDepth = 35;

    /// <summary>
    /// World units between the dialogue box at the lower edge of the screen and the same box at the upper edge.
    /// </summary>
    private const float ChatLift = 440;

    private const float HalfHeroHeight = 70;

    /// <summary>Yield the result to wait until the message is closed.</summary>
    public Routine ShowMessage(string text) => WaitFor(AlertPopup.Create(PopupDepth, text));

    public static InfoPopup MakeInfo(string title, string description, QvSpriteBundle? iconBundle, string iconSprite) =>
        CommonUI.current.MakeInfoPopup(title, description, iconBundle, iconSprite);

    /// <summary>Yield the result to wait until the popup is closed.</summary>
    public Routine ShowInfo(string title, string description, QvSpriteBundle? iconBundle, string iconSprite) =>
        WaitFor(MakeInfo(title, description, iconBundle, iconSprite));

    public Routine? ShowSpellInfo(string spellName, int level) => ShowSpellInfo(Spell.Find(spellName), level);

    public Routine? ShowSpellInfo(Spell? spell, int level)
    {
        if (spell != null)
            return ShowInfo(spell.title, spell.GetDescription(level, player.level), spell.iconSpriteBundle, spell.iconSprite);
        Log.Error("No spell provided!");
        return null;
    }

    public static ItemInfoPopup MakeItemInfo(Item item) => CommonUI.current.MakeItemInfoPopup(null, item, 0, false);

    public static UnitInfoShortPopup MakeUnitShortInfo(CreatureMetadata creature) => CommonUI.current.MakeUnitInfoPopup(creature);

    /// <summary>
    /// Opens a dialogue box. It is at the lower edge of the screen, or at the upper edge if it would cover the hero and the
    /// character he talks to.
    /// </summary>
    public Chat OpenChat() =>
        OpenChat(Templates.Load<Chat>("Ui/Chat")!, hero.position.Y - view.worldCamera.transform.position.Y, ChatDepth);

    /// <summary>The same for any map.</summary>
    /// <param name="heroHeight">The position of the hero's feet above the centre of the screen.</param>
    internal static Chat OpenChat(Chat prototype, float heroHeight, float depth) =>
        Instantiate(prototype, new Vector3(0, heroHeight + HalfHeroHeight < 0 ? ChatLift : 0, depth));

    private Routine WaitFor(PopupBase popup) => StartCoroutine(Utilities.WaitForPopup(popup));
}

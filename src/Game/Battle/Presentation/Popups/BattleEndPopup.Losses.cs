namespace Hexbanner;

// The losses of both sides.
public sealed partial class BattleEndPopup
{
    /// <summary>The number of kinds on a side from which both sides use smaller slots.</summary>
    private const int ManyKinds = 6;

    private const float SlotStep = 88;

    /// <summary>From the upper edge of the slots to that of their caption.</summary>
    private const float CaptionHeight = 44;

    public GameObject slots5;
    public GameObject slots7;

    // One child for each slot.
    public Transform leftSlots5;
    public Transform rightSlots5;
    public Transform leftSlots7;
    public Transform rightSlots7;

    /// <summary>Above the slots: for the player, and for the enemy.</summary>
    public QvTextMesh[] lossesTitles;

    /// <summary>Labels in place of the slots: for the player, and for the enemy.</summary>
    public QvTextMesh[] noLosses;

    public BattleEndPopupSlot slotPrototype;
    public GameObject? healParticleReference;

    private List<BattleEndPopupSlot> _userSlots = [];

    private void ShowLosses()
    {
        if (scene == null)
            return;
        _userSlots = ConfigureSlots(scene.userPlayer, healParticleReference);
        var enemySlots = ConfigureSlots(scene.cpuPlayer, null);
        if (scene.duelEnemyPlayer != null)
            enemySlots.AddRange(ConfigureSlots(scene.duelEnemyPlayer, null));
        if (noHealing && _userSlots.Count > 0)
            lossesTitles[0].text = Localization.GetMessage("BattleEnd.FriendlyLosses");
        noLosses[0].opacity = _userSlots.Count == 0 ? 1 : 0;
        noLosses[1].opacity = enemySlots.Count == 0 ? 1 : 0;
        var isSmall = Math.Max(_userSlots.Count, enemySlots.Count) >= ManyKinds;
        (isSmall ? slots7 : slots5).SetActive(true);
        Place(_userSlots, isSmall ? leftSlots7 : leftSlots5);
        Place(enemySlots, isSmall ? rightSlots7 : rightSlots5);
        _userSlots.RemoveAll(slot => slot == null);
    }

    /// <summary>Adds a slot for each kind of creature that the side has lost.</summary>
    private List<BattleEndPopupSlot> ConfigureSlots(BattlePlayerBase? side, GameObject? effect)
    {
        var slots = new List<BattleEndPopupSlot>();
        foreach (var stack in scene!.totalCreatures)
        {
            var lost = stack.isDead ? stack.startCount : Math.Max(0, stack.startCount - stack.count);
            if (side == null || stack.startPlayer != side || stack.isSummoned || lost == 0)
                continue;
            var creature = stack.creature.metadata;
            var slot = slots.Find(known => known.creature!.className == creature.className);
            if (slot == null)
                slots.Add(slot = MakeSlot(side, creature, effect));
            slot.count += lost;
        }
        return slots;
    }

    private BattleEndPopupSlot MakeSlot(BattlePlayerBase side, CreatureMetadata creature, GameObject? effect)
    {
        var slot = Instantiate(slotPrototype, transform);
        slot.creature = creature;
        slot.particlePrototype = effect;
        if (side.redIndication)
            slot.frame.startSprite = "portrait_red";
        slot.opacityController.opacityController = opacityController;
        var healed = side != scene!.userPlayer ? "" : Localization.GetMessage(noHealing ? "BattleEnd.FriendlyHealed" : "BattleEnd.Healed");
        // The area includes the caption above, which the tooltip would cover otherwise.
        Explain(Kit.HintArea(slot.transform, 0, CaptionHeight / 2, SlotSize, SlotSize + CaptionHeight), () => new Hint(
            creature.title, healed));
        return slot;
    }

    private static void Place(List<BattleEndPopupSlot> slots, Transform places)
    {
        var free = Math.Max(0, places.childCount - slots.Count);
        places.localPosition += new Vector3(free * SlotStep * places.GetChild(0).localScale.X / 2, 0, 0);
        for (var i = 0; i < slots.Count; i++)
        {
            if (i < places.childCount)
                Utilities.AttachTo(slots[i].transform, places.GetChild(i));
            else
                DestroyImmediate(slots[i].gameObject);
        }
    }
}

namespace Hexbanner;

// The danger icon and the spot of a battle on the map.
public sealed partial class BattleEvent
{
    private static readonly Vector3 iconPlace = new(0, 90, -0.01f);

    /// <summary>
    /// The strength of the enemies relative to the player's army. The map shows the same value for all battles.
    /// </summary>
    private const float Danger = 1;

    public bool disableBattleIcon;

    private QvSprite? _icon;

    public override string GetSpotSprite() =>
        isClosedByServer || !isUnlocked ? "spot_active" : isBoss ? "spot_battle_boss" : "spot_battle";

    protected override void WhenCreated()
    {
        var icon = new GameObject("Icon", transform);
        icon.transform.localPosition = iconPlace;
        if (!disableBattleIcon)
            _icon = icon.AddComponent<QvSprite>(it =>
                (it.spriteBundle, it.startScale) = (QvSpriteBundle.Load("CommonUI"), new Vector2(0.8f)));
        base.WhenCreated();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        RefreshIcon();
        if (GetComponent<QvSprite>() is { } own)
            own.opacity = isClosedByServer ? 0 : 1;
    }

    public override void SetActive(bool active)
    {
        base.SetActive(active);
        if (isVisible)
            RefreshIcon();
    }

    private void RefreshIcon()
    {
        if (_icon == null || isClosedByServer)
            return;
        var grade = Array.FindIndex(Tables.BattleDanger, 0, Tables.BattleDanger.Length - 1, row => row.factor >= Danger);
        _icon.Play(Tables.BattleDanger[grade < 0 ? Tables.BattleDanger.Length - 1 : grade].icon);
    }
}

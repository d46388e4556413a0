namespace Hexbanner;

/// <summary>How a battle ended that nobody saw.</summary>
public sealed partial class AutoBattleRewardPopup : Popup
{
    /// <summary>Of the light behind the hero.</summary>
    private const int VictoryRarity = 4;

    public Celebration celebration;
    public FigureView hero;
    public QvButtonBase _closeButton;
    public QvTextMesh _title;
    public QvButtonBase _button;
    public GameObject _victoryBlock;
    public GameObject _defeatBlock;
    public QvTextMesh _goldValue;
    public QvTextMesh _xpValue;
    public Transform _itemsContainer;

    /// <summary>From one material to the next.</summary>
    public float _itemsSpacing;

    public QvSpriteBundle _itemsSpriteBundle;

    public AutoBattleReward reward { get; set; }

    protected override void OnConfigure()
    {
        (_closeButton.Tap, _button.Tap) = (CloseHandler, CloseHandler);
        (reward.victory ? _victoryBlock : _defeatBlock).SetActive(true);
        ShowHero();
        _title.text = Localization.GetMessage(reward.victory ? "Common.Win" : "Common.Lose");
        (_goldValue.text, _xpValue.text) = (Signed(reward.gold), Signed(reward.xp));
        var resources = reward.itemResources ?? [];
        for (var i = 0; i < resources.Count; i++)
            if (Tables.FindItemResourceIndex(resources[i].id) is >= 0 and var index)
                AddIcon(Tables.ItemResources[index], _itemsSpacing * (i - (resources.Count - 1) / 2f));
    }

    private void ShowHero()
    {
        hero.ShowOwnHero();
        if (reward.victory)
        {
            celebration.Begin(VictoryRarity);
            hero.Cheer();
            return;
        }
        celebration.BeginDefeat();
        hero.Grieve();
        _title.GetComponent<RibbonTitle>()!.ribbon.Play("ribbon_cold");
    }

    private static string Signed(int amount) => amount >= 0 ? "+" + amount : amount.ToString();

    private void AddIcon(Tables.ItemResourceInfo resource, float x)
    {
        var made = new GameObject(resource.Id, _itemsContainer) { layer = gameObject.layer };
        made.transform.localPosition = new Vector3(x, 0, 0);
        made.AddComponent<QvSprite>(it => (it.spriteBundle, it.startSprite, it.opacityController) =
            (_itemsSpriteBundle, resource.Icon, opacityController));
    }

    protected override void OnClose()
    {
        WorldMap.current?.RefreshState();
        base.OnClose();
    }
}

namespace Hexbanner;

/// <summary>Selects the texts of the popup that shows the results.</summary>
public enum ChestResultType { Creatures, Spells, Resources, Random, HeavenForge, Prison }

/// <summary>One reward of a chest. It is given to the player before it is shown.</summary>
public abstract class ChestResult
{
    public virtual bool isEmpty => false;

    /// <summary>Whether the player's level is high enough for it.</summary>
    public virtual bool isAvailable => true;

    public abstract void Apply();

    /// <summary>The reward as JSON, for the action log and the server.</summary>
    public abstract JObject GetLog();

    public virtual string GetItemClassName() => "";

    public abstract void ConfigureSprite(QvSprite sprite, ClipController? clip);

    /// <summary>Explains the reward below the mouse.</summary>
    public virtual Hint? hint => null;

    /// <summary>The text of the bubble beside the icon; null or empty hides the bubble.</summary>
    public virtual string? GetComment() => null;

    public virtual void ConfigureBottomText(QvTextMesh text) { }

    public virtual void ConfigureBottomSprite(QvSprite sprite) { }

    public virtual void SetHelpMessage(QvTextMesh text, bool forceEmpty) => text.text = "";

    /// <summary>Sets an icon that isn't scaled like that of a creature.</summary>
    protected static void Show(QvSprite sprite, QvSpriteBundle? bundle, string name, float height)
    {
        if (sprite.GetComponent<UnitSpriteScaler>() is { } scaler)
            scaler.enabled = false;
        sprite.ChangeBundle(bundle, name);
        sprite.offset = new Vector2(0, height);
    }
}

/// <summary>Gold, diamonds or experience.</summary>
public abstract class ChestResultCurrency(string id, string icon, int amount) : ChestResult
{
    private const float Height = 60;

    public int amount { get; } = amount;

    public override JObject GetLog() => new() { ["type"] = id, [id] = amount };

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip) =>
        Show(sprite, CommonUI.current.commonUIBundle, icon, Height);

    public override string GetComment() => "+" + Tables.FormatAmount(amount);
}

public sealed class ChestResultGold(int amount) : ChestResultCurrency("gold", "coin", amount)
{
    public override void Apply() => Player.current.AddGold(amount);

    public override void ConfigureBottomText(QvTextMesh text) =>
        text.text = Localization.GetMessageFormat("ChestResult.Gold", CommonUI.current.goldColor.ToHex());
}

public sealed class ChestResultXP(int amount) : ChestResultCurrency("xp", "star", amount)
{
    public override void Apply() => Player.current.AddXP(amount);

    public override void ConfigureBottomText(QvTextMesh text) =>
        text.text = Localization.GetMessageFormat("ChestResult.Exp", CommonUI.current.goldColor.ToHex());
}

/// <param name="IDChest">The name of the chest in analytics.</param>
public sealed class ChestResultDiamonds(int amount, string IDChest) : ChestResultCurrency("diamonds", "diamond", amount)
{
    public override void Apply() => Player.current.AddDiamonds(amount, "ChestReward", IDChest);

    public override void ConfigureBottomText(QvTextMesh text) =>
        text.text = Localization.GetMessageFormat("ChestResult.Diamonds", CommonUI.current.diamondsColor.ToHex());
}

public sealed class ChestResultResources(string? id, int amount) : ChestResult
{
    /// <summary>The first material of the table is used for an unknown id.</summary>
    public readonly Tables.ItemResourceInfo resource = Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(id))];

    public int amount { get; } = amount;

    public override bool isEmpty => amount == 0;
    public override bool isAvailable => Player.current.level > 3;
    public override Hint? hint => resource.GetHint();

    public override void Apply() => Player.current.AddItemResource(resource.Id, amount);

    public override JObject GetLog() => new()
    {
        ["type"] = "itemResource",
        ["resource"] = new JObject { ["id"] = resource.Id, ["count"] = amount },
    };

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip)
    {
        Show(sprite, QvSpriteBundle.Load("ItemResources"), resource.Icon, 45);
        sprite.scale = new Vector2(resource.iconScale);
    }

    public override string GetComment() => "+" + amount;

    public override void ConfigureBottomText(QvTextMesh text)
    {
        var ui = CommonUI.current;
        var color = resource.Rareness switch
        {
            Tables.ResourceRareness.Common => text.color,
            Tables.ResourceRareness.Rare => ui.rareColor,
            Tables.ResourceRareness.Elite => ui.eliteColor,
            _ => ui.legendaryColor,
        };
        text.text = Utilities.Paint(color, Localization.GetMessage(resource.Rareness switch
        {
            Tables.ResourceRareness.Common => "ChestResult.Common",
            Tables.ResourceRareness.Rare => "ChestResult.Rare",
            Tables.ResourceRareness.Elite => "ChestResult.Elite",
            _ => "ChestResult.Legend",
        }));
    }
}

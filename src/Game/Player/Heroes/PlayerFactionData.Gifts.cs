namespace Hexbanner;

// The spells, skins and creatures that come with a faction, and with its hero when he is hired.
public sealed partial class PlayerFactionData
{
    private static readonly Dictionary<CreatureFaction, (string Name, int Amount)[]> recruits = new()
    {
        [CreatureFaction.Rogues] = [("Peon", 20), ("ArcherVagabond", 10), ("Bandit", 5)],
        [CreatureFaction.Academy] = [("Student", 18), ("Pyromancer", 14)],
        [CreatureFaction.Orcs] = [("GoblinSling", 25), ("Goblin", 25)],
        [CreatureFaction.Undead] = [("Skeleton", 30), ("SkeletonArcher", 25), ("Zombie", 18)],
    };

    /// <summary>The creatures that join the player's army with a faction, such as "Labourer × 20, Bandit × 5"; empty if none do.</summary>
    public static string DescribeRecruits(CreatureFaction faction) => string.Join(", ", recruits.GetValueOrDefault(faction, [])
        .Select(recruit => $"{CreatureMetadata.Find(recruit.Name)!.title}\u00A0×\u00A0{recruit.Amount}"));

    /// <summary>Gives what comes with the faction, once.</summary>
    public void Activate()
    {
        if (isActivated)
            return;
        if (isBought)
            TeachHero(SpellSource.Parcel);
        Player.current.AddSkin(SkinMetadata.Find(faction + "Common"));
        foreach (var (name, amount) in recruits.GetValueOrDefault(faction, []))
            Player.current.AddUnits(CreatureMetadata.Find(name), amount);
        isActivated = true;
    }

    private void TeachHero(SpellSource startSpellSource)
    {
        // AddSpellNew ignores spells that the player has.
        Player.current.AddSpellNew(rules.heroAbility.id ?? "", 1, SpellSource.Local);
        Player.current.AddSpellNew(rules.startSpell ?? "", 1, startSpellSource);
    }

    /// <summary>Asks the player to confirm the price, and hires the hero.</summary>
    public void BuyHero(Action? onBuy)
    {
        if (isBought)
        {
            onBuy?.Invoke();
            return;
        }
        var price = new GameCost(GameCurrency.Diamonds, rules.diamondCost);
        var question = Localization.GetMessageFormat("Player.GetHeroFor", price.value);
        PromptPopup.Create(question, 1, 1).onResult = answer =>
        {
            if (answer.result == PromptPopupResult.Yes)
                Hire(price, onBuy);
        };
    }

    private void Hire(GameCost price, Action? onBuy)
    {
        var player = Player.current;
        // The hero may have come as a gift while the prompt was open.
        if (isBought)
            return;
        if (!player.Spend(price, "Faction", faction.ToString()))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        TeachHero(SpellSource.Local);
        player.LogAction("faction.unlock", new JObject { ["faction"] = faction.ToString(), ["diamonds"] = -price.value });
        isBought = true;
        player.Save(false);
        player.onBuyHero.Fire(player);
        onBuy?.Invoke();
    }
}

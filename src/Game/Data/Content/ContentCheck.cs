/*
 * Looks through the loaded creatures, spells, items, skins and recipes and the lookup tables, and
 * returns a sentence for each mistake it finds. Run first has the data files read again, which
 * logs their errors, and then joins the results of the checks. Icons, tables, recipes and traits
 * are checked once, but texts once per language, because CheckTexts switches the global
 * Localization.currentLocale around those checks. The text checks share IsUnfinished, which
 * recognises missing or half-filled texts, and most of them use Quote to word the error.
 */
using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Checks the data files for errors that don't prevent reading them: broken references and texts.</summary>
internal static partial class ContentCheck
{
    [Check("content")]
    private static IEnumerable<string> Run()
    {
        // Reads all files again to report their errors too.
        ContentLibrary.ReadAll();
        // The spreads run the lazy checks here, one after the other. The language keys are copied
        // first, so that looking up texts can't disturb their enumeration.
        return
        [
            .. CheckIcons(), .. CheckTables(), .. CheckRecipes(), .. CheckTraits(),
            .. Localization.languages.Keys.ToArray().SelectMany(CheckTexts),
        ];
    }

    /// <summary>All player-visible texts of the definitions, with their numbers filled in.</summary>
    private static string[] CheckTexts(LocalizationLanguage language)
    {
        // The texts are looked up in the global locale, so it is remembered here and put back
        // before the next language or any other code uses it.
        var chosen = Localization.currentLocale;
        Localization.currentLocale = language;
        // The array is essential: the checks are lazy iterators, and without it they would only
        // run after the old locale is back, and so test the wrong language.
        string[] errors = [.. CheckCreatures(), .. CheckEffects(), .. CheckSpells(), .. CheckItems()];
        Localization.currentLocale = chosen;
        var code = Localization.languages[language].code;
        // Turns the red markup of a missing text into plain words: the mark, a key and the closing
        // tag become "key is missing", after the code of the language.
        return [.. errors.Select(error => $"{code}: {MissingKey().Replace(error, "$1 is missing")}")];
    }

    private const string Drawn = "It is drawn from src/Studio/recipes/interface/sprites.";

    /// <summary>Skipped when the studio's images don't exist.</summary>
    private static IEnumerable<string> CheckIcons()
    {
        // The bundle "Items" stands for all images: if it can't be loaded, none of the icons and
        // clips below are checked.
        if (QvSpriteBundle.Load("Items") is null)
            yield break;
        foreach (var creature in CreatureMetadata.EnsurePalette())
        {
            // Unless the file sets them, ContentIcons derives the bundle and the sprite from the
            // creature's name, so a renamed creature also needs a renamed image.
            if (!Has(creature.iconSpriteBundle, creature.iconSprite))
                yield return $"{creature.name} has no icon. It is drawn from src/Studio/recipes/figures/creatures.txt.";
            foreach (var action in creature.creature.specialActions ?? [])
                if (action != null && !Has(action.iconSpriteBundle, action.iconSprite))
                    yield return $"{creature.name}: the ability {action.className} has no icon. {Drawn}";
        }
        foreach (var spell in Spell.FindFilterSort(null, null))
            if (!Has(spell.iconSpriteBundle, spell.iconSprite))
                yield return $"{spell.name} has no icon. {Drawn}";
        foreach (var effect in DescribedEffects())
            if (!Has(effect.iconBundle, effect.iconSprite))
                yield return $"{effect.name}: the effect {effect.className} has no icon. {Drawn}";
        // Levels start at 0 and include the maximum: an item with a maximum of 2 needs the sprites
        // of three levels.
        foreach (var item in Item.EnsurePalette())
            for (var level = 0; level <= item.GetMaxLevelUpdate(); level++)
                if (!Has(item.iconBundle, item.GetIconSprite(null, level)))
                    yield return $"{item.name} has no icon {item.GetIconSprite(null, level)}. {Drawn}";
        // A skin needs both a battle version with a casting animation and a map version with a
        // walking one; lacking either gives the same single error.
        foreach (var skin in SkinMetadata.EnsurePalette())
            if (Skin.Find(Skin.BattleKey, skin.name)?.castSpellAnimation is null
                || Skin.Find(Skin.MapKey, skin.name)?.walkAnimation is null)
                yield return $"{skin.name} has no clips.";

        static bool Has(QvSpriteBundle? bundle, string sprite) => bundle is not null && bundle.FindAnimation(sprite, out _);
    }

    /// <summary>The effects of creatures and spells that have a description.</summary>
    private static IEnumerable<DescribedEffectBuilder> DescribedEffects() =>
        Effects().OfType<DescribedEffectBuilder>().Where(effect => effect.hasDescription);

    /// <summary>
    /// Searches the children too, because ContentObject gives each ability of a creature a game
    /// object of its own below the creature's, and its effects are there.
    /// </summary>
    private static IEnumerable<CreatureStackEffectBuilder> Effects() =>
        CreatureMetadata.EnsurePalette().Select(creature => creature.gameObject)
            .Concat(Spell.FindFilterSort(null, null).Select(spell => spell.gameObject))
            .SelectMany(template => template.GetComponentsInChildren<CreatureStackEffectBuilder>(true));

    private static IEnumerable<string> CheckTraits()
    {
        // The card of a stack only shows effects with a description. That of a bear only changes his animation.
        foreach (var effect in Effects())
            if (effect is not CustomBearEffect && effect.CreateEffect() is { hasDescription: false })
                yield return $"{effect.name}: players can't see the effect {effect.className} ({effect.GetType().Name}), because it has no icon.";
        foreach (var creature in CreatureMetadata.EnsurePalette())
            if (HasUnnamedTrait(creature))
                yield return $"{creature.name}: its attack does something special, but none of its passives describes that.";
    }

    private static IEnumerable<string> CheckEffects()
    {
        foreach (var effect in DescribedEffects())
            if (IsUnfinished(effect.Describe().title + effect.Describe().text))
                yield return Quote(effect.name, $"{effect.Describe().title}: {effect.Describe().text}");
    }

    private static IEnumerable<string> CheckTables()
    {
        foreach (var name in Tables.CreatureGroups.Values.SelectMany(group => group).Concat(Tables.OfflineCreatures))
            if (CreatureMetadata.Find(name) is null)
                yield return $"The tables name a creature {name}, which there isn't.";
        // Members of these groups need the passive that explains the group to the player. Names
        // without a creature are skipped, since the loop above has reported them.
        foreach (var (group, trait) in ((string, string)[])[("burglars", "Burglar"), ("burglarable", "EasyPrey")])
            foreach (var name in Tables.CreatureGroups[group])
                if (CreatureMetadata.Find(name) is { } known && !known.passives.Exists(passive => passive.id == trait))
                    yield return $"{name}: its card doesn't tell what being one of the {group} means.";
        // Collects the spells of all trees, the start spell and the hero's ability of each
        // faction. Some of these can be null, which the loop skips, and Distinct reports a spell
        // shared by factions only once.
        var spells = Tables.Factions.SelectMany(faction =>
            (faction.spellsName ?? []).SelectMany(tree => tree).Append(faction.startSpell).Append(faction.heroAbility.id));
        foreach (var name in spells.Concat(Tables.OfflineSpells).Distinct())
            if (name is not null && Spell.Find(name) is null)
                yield return $"The tables name a spell {name}, which there isn't.";
        foreach (var name in Tables.faceLocation.Keys)
            if (SkinMetadata.Find(name) is null)
                yield return $"The tables name a skin {name}, which there isn't.";
    }

    private static IEnumerable<string> CheckCreatures()
    {
        foreach (var definition in CreatureMetadata.EnsurePalette())
        {
            // Each text stays separate, so that an error quotes only the one that is unfinished.
            // Passives and abilities get the definition, from which their numbers are filled in.
            var texts = new List<string> { definition.title, definition.description };
            texts.AddRange(definition.passives.Select(passive => $"{passive.GetTitle()}: {passive.GetDescription(definition)}"));
            foreach (var action in definition.creature.specialActions ?? [])
                if (action != null)
                    texts.Add($"{Localization.GetMessage($"Actions.{action.className}.Title")}: {action.GetDescription(definition, null)}");
            foreach (var text in texts)
                if (IsUnfinished(text))
                    yield return Quote(definition.name, text);
        }
    }

    /// <summary>Effects of an attack need a text with their numbers, and an unusual attack at least one passive ability.</summary>
    private static bool HasUnnamedTrait(CreatureMetadata definition)
    {
        if (definition.creature.defaultAction is not { } attack)
            return false;
        var effects = attack switch { ActionMelee blow => blow.effects, ActionRanged shot => shot.effects, _ => null };
        // The attack has effects, so a passive's description must hold this very attack object in
        // one of its public fields, to take the numbers from it. An equal copy doesn't count,
        // hence ReferenceEquals.
        if (effects is { Length: > 0 })
            return !definition.GetComponents<CreaturePassiveDescription>().Any(text =>
                Array.Exists(text.GetType().GetFields(), field => ReferenceEquals(field.GetValue(text), attack)));
        // Without effects, only the exact classes ActionMelee and ActionRanged are ordinary. A
        // class derived from them counts as unusual, which a test with "is" would miss, and then a
        // single passive of any kind is enough.
        return definition.passives.Count == 0 && attack.GetType() != typeof(ActionMelee) && attack.GetType() != typeof(ActionRanged);
    }

    private static IEnumerable<string> CheckSpells()
    {
        // Levels count from 0 here but from 1 in the message: if the texts for 1 and 2 are equal,
        // it says that level 3 adds nothing to level 2. An unfinished text is only reported as
        // such, not compared as well.
        foreach (var spell in Spell.FindFilterSort(null, null))
            for (var level = 0; level <= spell.maxLevel; level++)
                if (IsUnfinished(spell.title + spell.GetDescription(level, 1)))
                    yield return Quote(spell.name, spell.GetDescription(level, 1));
                else if (level > 0 && spell.GetDescription(level, 1) == spell.GetDescription(level - 1, 1))
                    yield return $"{spell.name}: level {level + 1} adds nothing to level {level}: {spell.GetDescription(level, 1)}";
    }

    private static IEnumerable<string> CheckItems()
    {
        // The description doesn't depend on the level, so an unfinished one is reported once per
        // level: three times if the maximum is 2.
        foreach (var item in Item.EnsurePalette())
            for (var level = 0; level <= item.GetMaxLevelUpdate(); level++)
                foreach (var text in new[] { item.GetTitle(null, level), item.description, item.GetDescriptionItemEffects(level, false) })
                    if (IsUnfinished(text))
                        yield return $"{item.name}: {text}";
    }

    private static IEnumerable<string> CheckRecipes()
    {
        foreach (var recipe in CraftingRecipe.EnsurePalette())
        {
            if (IsUnfinished(recipe.title))
                yield return $"{recipe.name}: {recipe.title}";
            // A recipe for a resource also names its product by id, so that is checked like the
            // ingredients. Other kinds of recipes have nothing to check here.
            var materials = recipe switch
            {
                CraftingRecipeItem made => made.resources,
                CraftingRecipeResource made => [made.target, .. made.resources],
                _ => [],
            };
            foreach (var material in materials)
                if (material.amount < 1 || Tables.FindItemResourceIndex(material.id) < 0)
                    yield return $"{recipe.name} names {material.amount} {material.id}.";
        }
    }

    /// <summary>
    /// Names the first unfilled token as the likely cause: "Deals #damage# damage" is quoted with
    /// the remark that none of its components fills #damage#.
    /// </summary>
    private static string Quote(string name, string text) => UnfilledToken().Match(text) is { Success: true } gap
        ? $"{name}: {text} (none of its components fills {gap})"
        : $"{name}: {text}";

    /// <summary>A missing text is shown as its key in red, an incomplete one contains tokens or all plural forms.</summary>
    private static bool IsUnfinished(string? text) =>
        text is null || text.Contains(Localization.MissingMark) || text.Contains('|') || UnfilledToken().IsMatch(text);

    /// <summary>
    /// The lazy group ends at the first closing tag, so two missing texts in one string are
    /// replaced separately. MissingMark is used as a pattern here but literally in IsUnfinished, so
    /// it must not contain characters that are special in a regex.
    /// </summary>
    [GeneratedRegex(Localization.MissingMark + "(.*?)</color>")]
    private static partial Regex MissingKey();

    /// <summary>
    /// A token starts with a letter and ends with a second #: "#damage#" matches, but neither "#1#"
    /// nor the colour in "&lt;color=#ff0000&gt;" does.
    /// </summary>
    [GeneratedRegex(@"#[A-Za-z]\w*#")]
    private static partial Regex UnfilledToken();
}

/*
 * Gives the rows of the tables their localized texts, sprites and small lookups. Most text keys
 * are built from the row's Id, so renaming an id, or a member of the enum behind a faction's Id,
 * also changes the keys that must exist in the localization. TextKeys builds the same title,
 * description and faction keys and has to change with them.
 */
namespace Hexbanner;

public static partial class Tables
{
    public partial record struct LeagueInfo
    {
        public readonly string GetLocalizedTitle() => Localization.GetMessage($"Leagues.{Id}.Title");
    }

    public readonly partial record struct AttributeInfo
    {
        public string GetLocalizedTitle() => Localization.GetMessage($"Attributes.{Id}.Title");
        public string GetLocalizedDescription() => Localization.GetMessage($"Attributes.{Id}.Description");
    }

    public readonly partial record struct ItemResourceInfo
    {
        public string GetTitle() => Localization.GetMessage($"ItemResources.{Id}.Title");

        /// <summary>
        /// Decided by the id alone: mage_stone is a grindstone, arena_sphere is not. A new id with
        /// this ending makes GetHint look for a text of its own.
        /// </summary>
        public bool isGrindstone => Id.EndsWith("_stone", StringComparison.Ordinal);

        /// <summary>Tells what it is good for.</summary>
        public Hint GetHint() => new(GetTitle(), Localization.GetMessage(
            isGrindstone ? $"ItemResources.{Id}.Text"
            : Id == ArenaChest.Sphere ? "ChestResult.SphereHint"
            : "ChestResult.MaterialHint"));
    }

    public readonly partial record struct FactionInfo
    {
        public string GetHeroName() => Localization.GetMessage($"Factions.{Id}.Hero");
        public string GetTitleNominative() => Localization.GetMessage($"Factions.{Id}.TitleNominative");
        public string GetTitleGenitive() => Localization.GetMessage($"Factions.{Id}.TitleGenitive");
        public QvSpriteBundle? GetHeroSpriteBundle() => QvSpriteBundle.Load(HeroSpriteBundle ?? "");

        /// <summary>Whether one of the faction's spell trees contains a spell.</summary>
        public bool HasSpells(string? name) =>
            !string.IsNullOrEmpty(name) && spellsName is not null && Array.Exists(spellsName, tree => tree.Contains(name));

        /// <summary>
        /// A faction without this delegate leaves the stack unchanged.
        /// </summary>
        public void InitializeCreature(CreatureStack stack) => onInitializeCreatureStack?.Invoke(stack);
    }

    public sealed partial record ChestResourcesType
    {
        public QvSpriteBundle? GetSpriteBundle() => QvSpriteBundle.Load("CommonUI");

        /// <summary>
        /// Large becomes chest_res_large, independent of the system's culture. An id outside the
        /// list gives an empty name.
        /// </summary>
        public string GetIconSprite() => id switch
        {
            "Tiny" or "Small" or "Average" or "Large" or "Huge" => "chest_res_" + id.ToLowerInvariant(),
            _ => "",
        };

        public string GetTitle()
        {
            // Large breaks the pattern, as its key is Tables.Big, so the key can't be built from
            // the id for all sizes.
            var size = id switch
            {
                "Tiny" or "Small" or "Average" or "Huge" => "Tables." + id,
                "Large" => "Tables.Big",
                _ => "Parcel.Unknown",
            };
            // Two lookups: the word for the size is localized first and then inserted into the
            // common title text.
            return Localization.GetMessageFormat("Tables.Warehouse", Localization.GetMessage(size));
        }
    }
}

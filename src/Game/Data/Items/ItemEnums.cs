/*
 * Gives Item its slot, tier and currency values, numbered from 0 in declaration order.
 */
namespace Hexbanner;

public enum PlayerItemSlot { Weapon, Armor, Belt, Boots, Amulet, Ring }

public enum ItemTier { None, Wood, Stone, Copper, Bronze, Silver, Gold, Platinum, Crystal, Titan, Adamant }

public enum ItemCostCurrency { Gold, Diamonds }

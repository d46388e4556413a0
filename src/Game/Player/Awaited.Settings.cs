// What the settings and dialogues ask of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public sealed partial class PlayerCacheVars { public string? pvpColor => values.String("pvpColor"); }

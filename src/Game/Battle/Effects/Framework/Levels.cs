/*
 * Tests whether a level lies in a range, both bounds included.
 */
namespace Hexbanner;

internal static class Levels
{
    public static bool IsWithin(this int level, int lowest, int highest) => lowest <= level && level <= highest;
}

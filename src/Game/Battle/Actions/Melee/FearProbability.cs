/*
 * Holds one float, which is 0 in a default value.
 */
namespace Hexbanner;

public struct FearProbability
{
    public float prob;
}

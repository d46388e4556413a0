namespace Hexbanner.Engine;
internal sealed class GlyphAtlas { public static readonly GlyphAtlas shared = new(); public int moves; }

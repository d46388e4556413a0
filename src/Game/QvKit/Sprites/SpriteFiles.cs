/*
 * Turns JSON bytes into a QvSpriteBundle or a QvSpriteAtlas. Both public methods walk the
 * top-level properties from Fields, and List converts arrays with a reader for one element;
 * readers nest, as ReadAnimation does for events and slots. An absent property leaves the target's
 * initial value, and an unknown one throws a FormatException, except inside rectangles and
 * paddings. No state is kept between calls.
 */
using System.Text.Json;

namespace Hexbanner;

/// <summary>
/// Reads the atlases and bundles written by the studio; see docs/content.md. A hand-written parser, because a generic
/// deserializer needs 0.1 s for reflection, which would delay the first screen.
/// </summary>
internal static class SpriteFiles
{
    public static QvSpriteBundle ReadBundle(byte[] content)
    {
        var bundle = new QvSpriteBundle();
        // An empty object leaves atlasNames at its initial value; any other property name ends the
        // reading with an exception.
        foreach (var field in Fields(content))
            bundle.atlasNames = field.Name == "atlasNames" ? List(field, name => name.GetString()!) : throw Unknown(field);
        return bundle;
    }

    public static QvSpriteAtlas ReadAtlas(ReadOnlySpan<byte> content)
    {
        var atlas = new QvSpriteAtlas();
        // Properties may come in any order, because each one only fills its own field. If a name
        // occurs twice, the later value wins.
        foreach (var field in Fields(content))
            switch (field.Name)
            {
                case "folder": atlas.folder = field.Value.GetString()!; break;
                case "platformTags": atlas.platformTags = List(field, tag => tag.GetString()!); break;
                case "sprites": atlas.sprites = List(field, ReadSprite); break;
                case "spriteAreas": atlas.spriteAreas = List(field, ReadPiece); break;
                case "spriteNineSlice": atlas.spriteNineSlice = List(field, ReadNineSlice); break;
                case "animations": atlas.animations = List(field, ReadAnimation); break;
                // Each number is the set of flags for one frame of a slot. GetByte throws for a
                // number outside 0 to 255.
                case "slotData": atlas.slotData = List(field, flags => (QvSpriteSlotData)flags.GetByte()); break;
                // Holds only the values that the flags in slotData announce, without gaps, so
                // SpriteSlot has to count flags to find its place here.
                case "slotValuesFloat": atlas.slotValuesFloat = List(field, value => value.GetSingle()); break;
                default: throw Unknown(field);
            }
        return atlas;
    }

    private static QvSpriteInfo ReadSprite(JsonElement json)
    {
        var sprite = new QvSpriteInfo();
        foreach (var field in json.EnumerateObject())
            switch (field.Name)
            {
                case "spriteArea": sprite.spriteArea = ReadRect(field.Value); break;
                case "uvArea": sprite.uvArea = ReadRect(field.Value); break;
                case "scale": sprite.scale = field.Value.GetSingle(); break;
                case "splitStart": sprite.splitStart = field.Value.GetInt32(); break;
                case "splitCount": sprite.splitCount = field.Value.GetInt32(); break;
                case "nineSlice": sprite.nineSlice = field.Value.GetInt32(); break;
                default: throw Unknown(field);
            }
        return sprite;
    }

    private static QvSpriteAreaInfo ReadPiece(JsonElement json)
    {
        var piece = new QvSpriteAreaInfo();
        foreach (var field in json.EnumerateObject())
            switch (field.Name)
            {
                case "meshArea": piece.meshArea = ReadRect(field.Value); break;
                case "uvArea": piece.uvArea = ReadRect(field.Value); break;
                default: throw Unknown(field);
            }
        return piece;
    }

    private static QvSpriteNineSliceInfo ReadNineSlice(JsonElement json)
    {
        var slice = new QvSpriteNineSliceInfo();
        foreach (var field in json.EnumerateObject())
            switch (field.Name)
            {
                case "padding": slice.padding = ReadPadding(field.Value); break;
                case "trim": slice.trim = ReadPadding(field.Value); break;
                default: throw Unknown(field);
            }
        return slice;
    }

    /// <summary>
    /// Indices and counts must be whole numbers, since GetInt32 throws a FormatException for 1.5,
    /// while fps may have a fraction.
    /// </summary>
    private static QvSpriteAnimationInfo ReadAnimation(JsonElement json)
    {
        var animation = new QvSpriteAnimationInfo();
        foreach (var field in json.EnumerateObject())
            switch (field.Name)
            {
                case "name": animation.name = field.Value.GetString()!; break;
                case "startIndex": animation.startIndex = field.Value.GetInt32(); break;
                case "frameCount": animation.frameCount = field.Value.GetInt32(); break;
                case "fps": animation.fps = field.Value.GetSingle(); break;
                case "loop": animation.loop = field.Value.GetBoolean(); break;
                case "loopReturn": animation.loopReturn = field.Value.GetInt32(); break;
                case "events": animation.events = List(field, ReadEvent); break;
                case "slots": animation.slots = List(field, ReadSlot); break;
                default: throw Unknown(field);
            }
        return animation;
    }

    private static QvSpriteAnimationEventInfo ReadEvent(JsonElement json)
    {
        var marked = new QvSpriteAnimationEventInfo();
        foreach (var field in json.EnumerateObject())
            switch (field.Name)
            {
                case "name": marked.name = field.Value.GetString()!; break;
                case "frame": marked.frame = field.Value.GetInt32(); break;
                default: throw Unknown(field);
            }
        return marked;
    }

    /// <summary>
    /// Both starts are positions in arrays shared by the whole atlas. SpriteSlot adds the frame to
    /// dataStart, so with dataStart 10 the flags of frame 3 are slotData[13]; to floatStart it adds
    /// the number of floats already passed.
    /// </summary>
    private static QvSpriteAnimationSlotInfo ReadSlot(JsonElement json)
    {
        var slot = new QvSpriteAnimationSlotInfo();
        foreach (var field in json.EnumerateObject())
            switch (field.Name)
            {
                case "name": slot.name = field.Value.GetString()!; break;
                case "dataStart": slot.dataStart = field.Value.GetInt32(); break;
                case "floatStart": slot.floatStart = field.Value.GetInt32(); break;
                default: throw Unknown(field);
            }
        return slot;
    }

    /// <summary>
    /// Looks up the four names instead of walking the properties, so other names are ignored and
    /// omitted ones are 0: {"x": 3, "width": 8} gives 3, 0, 8, 0.
    /// </summary>
    private static Rect ReadRect(JsonElement json) =>
        new(Number(json, "x"), Number(json, "y"), Number(json, "width"), Number(json, "height"));

    /// <summary>
    /// The arguments go clockwise from the top; the order in the JSON doesn't matter.
    /// </summary>
    private static Padding ReadPadding(JsonElement json) =>
        new(Number(json, "top"), Number(json, "right"), Number(json, "bottom"), Number(json, "left"));

    /// <summary>
    /// Only an absent property becomes 0. One that is present but not a number, null included,
    /// makes GetSingle throw.
    /// </summary>
    private static float Number(JsonElement json, string name) =>
        json.TryGetProperty(name, out var value) ? value.GetSingle() : 0;

    /// <summary>
    /// ParseValue copies what it reads, so the enumerator stays valid after the span is gone, and
    /// there is no document to dispose. Malformed JSON throws here, as does a top-level value that
    /// isn't an object.
    /// </summary>
    private static JsonElement.ObjectEnumerator Fields(ReadOnlySpan<byte> content)
    {
        var reader = new Utf8JsonReader(content);
        return JsonElement.ParseValue(ref reader).EnumerateObject();
    }

    /// <summary>
    /// The spread runs the reader over all elements at once and keeps their order, so errors
    /// surface here and not at a later use. A value that isn't an array throws, and an empty array
    /// gives an empty result.
    /// </summary>
    private static T[] List<T>(JsonProperty field, Func<JsonElement, T> read) =>
        [.. field.Value.EnumerateArray().Select(read)];

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write a throw expression
    /// or end a switch section with it.
    /// </summary>
    private static FormatException Unknown(JsonProperty field) => new($"\"{field.Name}\" is unknown here.");
}

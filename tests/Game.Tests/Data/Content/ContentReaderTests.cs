/*
 * Checks how ContentReader turns JSON definitions into game objects with components, and how it
 * reports mistakes in them. Make runs both steps, reading the list and building its first entry,
 * for good and bad definitions alike. Thrower is shared by the test of a correct definition and
 * the test of a broken reference, which changes one word of it. The last test takes a creature
 * from the loaded tables instead and checks that instantiating it copies nested objects too.
 */
using System.Text;

namespace Hexbanner.Tests;

public class ContentReaderTests : GameTest
{
    /// <summary>
    /// The definition must be a JSON array, of which only the first entry is built. A mistake may
    /// surface while reading or while building, so tests expecting an error wrap the whole call.
    /// </summary>
    private static GameObject Make(string definition, Type type)
    {
        var made = ContentReader.ReadList("test.json", Encoding.UTF8.GetBytes(definition), type)[0];
        var root = new GameObject(made.name!);
        made.Make(new InstantiationContext(root));
        return root;
    }

    /// <summary>
    /// The reader is stricter than common parsers: null is no substitute for a number, and an enum
    /// must be given by name, although .NET's own enum parsing would accept "2".
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "A", "colour": 1 }""", "Item has no \"colour\"")]
    [InlineData("""{ "name": "A", "cost": 1, "cost": 2 }""", "\"cost\" stands here twice")]
    [InlineData("""{ "name": "A", "cost": "dear" }""", "a whole number is expected")]
    [InlineData("""{ "name": "A", "cost": 1.5 }""", "a whole number is expected")]
    [InlineData("""{ "name": "A", "cost": null }""", "a whole number is expected")]
    [InlineData("""{ "name": "A", "slot": "Hat" }""", "PlayerItemSlot has no Hat")]
    [InlineData("""{ "name": "A", "slot": "2" }""", "PlayerItemSlot has no 2")]
    [InlineData("""{ "name": "A", "gameObject": {} }""", "Item has no \"gameObject\"")]
    [InlineData("""{ "name": "A", "class": "Sock" }""", "there is no class Sock")]
    [InlineData("""{ "name": "A", "class": "StunEffect" }""", "StunEffect is no Item")]
    [InlineData("""{ "cost": 1 }""", "the definition has no name")]
    [InlineData("""{ "name": "A", "components": [{ "activatableLevelTo": 1 }] }""", "\"class\" must tell which Component this is")]
    [InlineData("""{ "name": "A", "cost": 1, }""", "trailing comma")]
    public void ErrorsNameFileAndLine(string definition, string error)
    {
        var exception = Assert.Throws<ContentException>(() => Make($"[\n\n{definition}]", typeof(Item)));
        Assert.StartsWith("test.json(3): ", exception.Message);
        Assert.Contains(error, exception.Message);
    }

    private const string Thrower = """
        [{
          "name": "Thrower",
          "metadata": { "leadership": 5 },
          "creature": { "attributes": { "speed": 3, "damageFactor": 1.5 } },
          "defaultAction": { "class": "ActionRanged", "damage": { "minValue": 2, "flags": "Burning, IgnoreStackCount" } },
          "specialActions": [{
            "class": "ActionTargetedSpawnTrap",
            "targeting": { "class": "ActionTargetingProximityCurrent", "placeableType": { "ref": "trapPrototype" } },
            "trapPrototype": { "name": "Snare", "class": "Trap" }
          }],
          "features": [{ "class": "SkeletonResistanceFeature" }]
        }]
        """;

    [Fact]
    public void ComponentsAreCreatedWithTheirFieldsAndReferences()
    {
        var root = Make(Thrower, typeof(CreatureDefinition));
        Assert.Equal(5, root.GetComponent<CreatureMetadata>()!.leadership);
        Assert.Equal(Utilities.ToFix64(1.5f), root.GetComponent<Creature>()!.attributes.damageFactor);
        var damage = root.GetComponentInChildren<ActionRanged>(true)!.damage;
        // Names separated by commas in one string are combined into a single flags value.
        Assert.Equal((2, ActionDamageFlags.Burning | ActionDamageFlags.IgnoreStackCount), (damage.minValue, damage.flags));
        // The argument true includes components on inactive objects in the search.
        var special = root.GetComponentInChildren<ActionTargetedSpawnTrap>(true)!;
        Assert.Equal("Snare", special.trapPrototype!.name);
        // The reference must yield the very object held by the other field, not a second trap
        // built from the same definition.
        Assert.Same(special.trapPrototype, ((ActionTargetingProximityCurrent)special.targeting!).placeableType);
        // Each ability is an object of its own; passive abilities are components of the creature's object.
        Assert.NotSame(root, special.gameObject);
        Assert.Same(special.gameObject, special.targeting!.gameObject);
        Assert.Same(root, root.GetComponentInChildren<SkeletonResistanceFeature>(true)!.gameObject);
    }

    [Fact]
    public void ABrokenReferenceIsAnError()
    {
        // The searched text includes the "ref" key, so only the reference becomes "catPrototype"
        // while the property keeps its name.
        var error = Assert.Throws<ContentException>(
            () => Make(Thrower.Replace("\"ref\": \"trap", "\"ref\": \"cat"), typeof(CreatureDefinition)));
        Assert.Contains("test.json(8): there is no", error.Message);
    }

    [Fact]
    public void InstancesOfACreatureShareNoMutableState()
    {
        var template = CreatureMetadata.Find("Footman")!.creature;
        var (first, second) = (EngineObject.Instantiate(template), EngineObject.Instantiate(template));
        first.attributes.speed = 99;
        // The effect lies several objects deep, where a shallow copy would still share it between
        // both instances.
        var effect = ((ActionMeleeLimitedEffects)first.defaultAction!).limitedEffect.effect!;
        Assert.NotSame(effect, ((ActionMeleeLimitedEffects)second.defaultAction!).limitedEffect.effect);
        // The change to the first instance must reach neither the second nor the template.
        Assert.Equal((3, 3), (second.attributes.speed, template.attributes.speed));
    }
}

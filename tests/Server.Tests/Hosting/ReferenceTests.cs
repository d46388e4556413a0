using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Hexbanner.Server.Tests;

public class ReferenceTests
{
    /// <summary>
    /// The types of the game that the server may use. They have no static state, so requests can use them on their thread while
    /// the game runs in the same process.
    /// </summary>
    private static readonly string[] allowed =
    [
        "JValue", "JValueExtensions", "JObject", "Enumerator", "JArray", "JArrayExtensions", "JString", "JNumber", "JsonExtensions",
        "JsonException", "JsonWriter", "Converter`2", "GameCost", "ContentFolders", "AtomicFile", "FolderLock", "OpenSsl", "Des", "PasswordHash",
        "StorageTrouble", "StorageTroubles", "StoredTimes", "FactionInfo", "ItemResourceInfo", "Tables.Factions", "Tables.ItemResources", "Tables.Levels",
        "SaveStamp.Of", "SaveStamp.ToJson",
        // Only the program that runs the server alone sets it.
        "Log.set_output",
    ];

    /// <summary>For example, Player.current would be the player of the running game.</summary>
    [Fact]
    public void TheServerUsesNoTypesOfTheGameWithStaticState()
    {
        using var file = new PEReader(File.OpenRead(typeof(GameServer).Assembly.Location));
        var metadata = file.GetMetadataReader();
        var used = new SortedSet<string>();
        foreach (var handle in metadata.MemberReferences)
        {
            var member = metadata.GetMemberReference(handle);
            if (member.Parent.Kind == HandleKind.TypeReference && FindGameType(metadata, (TypeReferenceHandle)member.Parent) is { } type)
            {
                var name = $"{type}.{metadata.GetString(member.Name)}";
                used.Add(allowed.Contains(type) || allowed.Contains(name) ? "" : name);
            }
        }
        Assert.Equal([""], used);
    }

    private static string? FindGameType(MetadataReader metadata, TypeReferenceHandle handle)
    {
        var type = metadata.GetTypeReference(handle);
        var scope = type.ResolutionScope;
        while (scope.Kind == HandleKind.TypeReference)
            scope = metadata.GetTypeReference((TypeReferenceHandle)scope).ResolutionScope;
        var assembly = scope.Kind == HandleKind.AssemblyReference
            ? metadata.GetString(metadata.GetAssemblyReference((AssemblyReferenceHandle)scope).Name)
            : "";
        return assembly is "Hexbanner.Game" or "Hexbanner.Engine" ? metadata.GetString(type.Name) : null;
    }
}

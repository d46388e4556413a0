/*
 * Collects the C# samples from the Markdown files and turns each one that declares a public or
 * internal sealed class into a test case named after it. The test compiles the sample in memory
 * against the assemblies of the running process and looks at the errors. Nothing is written to
 * disk or executed.
 */
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Hexbanner.Tests;

/// <summary>The classes in the docs compile, because whoever adds something to the game copies them.</summary>
public partial class DocsTests
{
    /// <summary>
    /// Samples are compiled with these namespaces already imported; one that needs another has to
    /// name it itself.
    /// </summary>
    private const string Usings = "using System; using System.Collections; using System.Collections.Generic; using System.Linq; "
        + "using System.Numerics; using Hexbanner.Engine;";

    private static readonly string project = Path.GetDirectoryName(ContentFolders.all[0])!;

    /// <summary>
    /// The lazy group ends at the first closing fence. The pattern expects a bare line feed, which
    /// is why line endings are converted before it is applied.
    /// </summary>
    [GeneratedRegex("```csharp\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Sample();

    [GeneratedRegex(@"^(public|internal) sealed class (\w+)", RegexOptions.Multiline)]
    private static partial Regex Class();

    /// <summary>
    /// Samples without a matching class are skipped as fragments. A class name used twice makes
    /// ToDictionary throw, which breaks the whole set of cases. The initializer reads the project
    /// path, so that field has to stay above it.
    /// </summary>
    private static Dictionary<string, string> samples { get; } = Directory.GetFiles(Path.Combine(project, "docs"), "*.md")
        .Append(Path.Combine(project, "content", "README.md"))
        .SelectMany(file => Sample().Matches(File.ReadAllText(file).ReplaceLineEndings("\n"))).Select(found => found.Groups[1].Value)
        .Where(sample => Class().IsMatch(sample)).ToDictionary(sample => Class().Match(sample).Groups[2].Value);

    public static TheoryData<string> names => [.. samples.Keys];

    [Theory]
    [MemberData(nameof(names))]
    public void ASampleCompiles(string name)
    {
        // A sample that mentions "Call call" is placed below the server namespace, so it sees the
        // types there without a using line.
        var part = samples[name].Contains("Call call") ? "Hexbanner.Server" : "Hexbanner";
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(file => MetadataReference.CreateFromFile(file));
        // With the name of this assembly, the sample may use what is internal.
        var compiled = CSharpCompilation.Create(
            typeof(DocsTests).Assembly.GetName().Name, [CSharpSyntaxTree.ParseText($"{Usings} namespace {part}.Samples; {samples[name]}")],
            references, new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // Warnings are allowed; only errors fail the sample.
        Assert.Empty(compiled.GetDiagnostics().Where(message => message.Severity == DiagnosticSeverity.Error));
    }
}

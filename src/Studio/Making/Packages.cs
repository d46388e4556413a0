namespace Hexbanner.Studio;

/// <summary>The fonts and icons that npm puts beside package.json.</summary>
public static class Packages
{
    public static string File(string path) => Path.Combine(Places.Packages, path);
}

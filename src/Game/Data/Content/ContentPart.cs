namespace Hexbanner;

/// <summary>
/// A component that a data file describes and that whoever reads it adds to an object of a scene, as often as it
/// is wanted.
/// </summary>
internal sealed class ContentPart<T>(ContentObject made) where T : Component
{
    public string name => made.name ?? made.type.Name;

    public Type type => made.type;

    /// <param name="place">Gets the component.</param>
    /// <param name="find">Finds the objects of the scene that the data names.</param>
    public T AddTo(GameObject place, Func<Type, string, Component?> find) =>
        (T)made.Make(new ContentMaking(place) { find = find });
}

internal static class ContentPart
{
    /// <summary>The class of component in a <see cref="ContentPart{T}"/>; null for any other type.</summary>
    public static Type? TypeIn(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ContentPart<>) ? type.GetGenericArguments()[0] : null;
}

namespace Hexbanner;

/// <summary>
/// A component described by a data file, which the reading class can add to objects of a scene any number of times.
/// </summary>
internal sealed class ContentPart<T>(ContentObject made) where T : Component
{
    public string name => made.name ?? made.type.Name;

    public Type type => made.type;

    /// <param name="place">Gets the component.</param>
    /// <param name="find">Finds the objects of the scene that the data names.</param>
    public T AddTo(GameObject place, Func<Type, string, Component?> find) =>
        (T)made.Make(new InstantiationContext(place) { find = find });
}

internal static class ContentPart
{
    /// <summary>The component class in a <see cref="ContentPart{T}"/>; null for other types.</summary>
    public static Type? TypeIn(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ContentPart<>) ? type.GetGenericArguments()[0] : null;
}

namespace Hexbanner;

/// <summary>Creates the global event system of the widgets.</summary>
public class WidgetEventSystem : GlobalSingletonBehaviour<WidgetEventSystem>
{
    protected override void DoAwake() => gameObject.AddComponent<EventSystem>();
}

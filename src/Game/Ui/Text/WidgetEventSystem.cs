namespace Hexbanner;

/// <summary>Makes the widgets' event system, once for the whole run.</summary>
public class WidgetEventSystem : GlobalSingletonBehaviour<WidgetEventSystem>
{
    protected override void DoAwake() => gameObject.AddComponent<EventSystem>();
}

namespace Hexbanner;

/// <summary>Methods that timelines and clips call by name from their events.</summary>
public sealed class QvAnimationUtilities : Component
{
    public GameObject? target;

    public event Action<QvAnimationUtilities, string>? AnimationEvent;

    public void DestroyTarget() => Destroy(target);

    public void SendMessageToTarget(string message)
    {
        if (target != null)
            target.SendMessage(message);
    }

    public void FireEvent(string message) => AnimationEvent?.Invoke(this, message);
}

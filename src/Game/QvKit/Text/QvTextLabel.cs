namespace Hexbanner;

public partial class QvTextLabel : Component
{
    public virtual string text { get; set; } = "";
    public virtual float opacity { get; set; } = 1;
}

namespace Hexbanner;

public sealed partial class CreatureStack
{
    public CreatureStackIndicationType indicationType = CreatureStackIndicationType.Count;
    public bool showHealthBar;

    /// <summary>The plate below the stack.</summary>
    public CreatureStackIndication? indication;

    public void ShowIndication() => throw new NotImplementedException();
    public void HideIndication() => throw new NotImplementedException();
    public void ShowBar() => throw new NotImplementedException();
    public void HideBar() => throw new NotImplementedException();

    /// <summary>Shows the stack's place in the order of the round.</summary>
    public void SetOrder(string text) => throw new NotImplementedException();

    public void SetHelpEnabled(bool enabled) => throw new NotImplementedException();
    public bool CheckHelpClicked() => throw new NotImplementedException();
}

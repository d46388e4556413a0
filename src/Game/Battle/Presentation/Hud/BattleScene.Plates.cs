namespace Hexbanner;

// Updates the plates of all stacks.
public sealed partial class BattleScene
{
    private bool _indicationVisible = true;

    public void ShowIndication()
    {
        _indicationVisible = true;
        foreach (var stack in totalCreatures)
            stack.ShowIndication();
    }

    public void HideIndication()
    {
        _indicationVisible = false;
        foreach (var stack in totalCreatures)
            stack.HideIndication();
    }

    /// <summary>
    /// Called when a stack begins to act: plates could distract from it, so they are only shown to players who want to see everything.
    /// </summary>
    public void ShowActingIndication()
    {
        if (ui is { eyeButton.isSelected: true })
            ShowIndication();
        else
            HideIndication();
    }

    public void ShowBars()
    {
        if (!_indicationVisible)
            return;
        SetOrderIndication();
        foreach (var stack in totalCreatures)
            stack.ShowBar();
    }

    public void HideBars()
    {
        foreach (var stack in totalCreatures)
            stack.HideBar();
    }

    /// <summary>Shows on each plate when its stack acts in this round.</summary>
    public void SetOrderIndication()
    {
        foreach (var stack in totalCreatures)
        {
            if (stack.indication == null)
                continue;
            var place = initiativeLine.IndexOf(stack);
            stack.SetOrder(place < 0 ? "-" : (place + 1).ToString());
        }
    }

    public void ClearDamageBars()
    {
        foreach (var stack in totalCreatures)
            if (stack.indication != null && stack.indication.damageIndicator != null)
                stack.indication.damageIndicator.Clear();
    }
}

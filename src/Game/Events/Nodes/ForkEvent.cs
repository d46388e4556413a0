using System.Collections;

namespace Hexbanner;

/// <summary>A branch of a fork, with the sprite that marks it when the player has chosen another one.</summary>
public struct ForkEventNode
{
    public Node node;
    public VisualScript? visual;
}

/// <summary>The player chooses one of several roads, and the others are closed.</summary>
public sealed class ForkEvent : NodeEvent
{
    public ForkEventNode[] nodes = [];

    /// <summary>The map script routine that runs after the choice.</summary>
    public string onSelect = "";

    private bool _active, _hasHero, _effectShown;

    /// <summary>The index of the chosen branch while the choice is being processed, otherwise -1.</summary>
    public int selectedIndex { get; private set; } = -1;

    /// <summary>
    /// Set by the <see cref="onSelect"/> routine before its first wait, if it calls <see cref="ShowEffect"/> itself.
    /// </summary>
    public bool showEffectManual { get; set; }

    public override IEnumerator Fire()
    {
        do
        {
            yield return WorldMap.WaitForNodeTap;
            selectedIndex = Array.FindIndex(nodes, branch => branch.node == node.map.tappedNode);
        }
        while (selectedIndex < 0 && nodes.Length > 0 && node.map.tappedNode != null);
        isEnabled = false;
        _effectShown = false;
        showEffectManual = false;
        var story = StartScript(onSelect);
        if (!showEffectManual)
            ShowEffect();
        yield return story;
        ShowEffect();
        selectedIndex = -1;
    }

    /// <summary>Closes the other branches and sends the hero into the chosen one. Does nothing when called again.</summary>
    public void ShowEffect()
    {
        if (_effectShown)
            return;
        _effectShown = true;
        for (var i = 0; i < nodes.Length; i++)
        {
            if (i == selectedIndex)
            {
                node.map.gotoNode = nodes[i].node;
                continue;
            }
            nodes[i].node.isEnabled = false;
            if (nodes[i].visual is { } mark)
                mark.isEnabled = true;
        }
        node.map.Refresh();
    }

    public override void SetActive(bool active)
    {
        _active = active;
        ShowBesideHero();
    }

    public override void SetHasHero(bool hasHero)
    {
        _hasHero = hasHero;
        ShowBesideHero();
    }

    private void ShowBesideHero() => base.SetActive(_active && _hasHero);

    public void SetVisible(bool visible)
    {
        if (visuals != null)
            visuals.opacity = visible ? 1 : 0;
    }

    public override string GetSpotSprite() => "spot_common";
}

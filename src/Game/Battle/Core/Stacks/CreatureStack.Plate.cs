/*
 * Creates the plate of a stack and switches its parts on and off. MakePlate sets the indication
 * field only if the scene has a prototype, so the other methods accept a missing plate and then do
 * nothing. Parts are hidden through their opacity. ShowIndication and HideIndication handle the
 * plate as a whole, while ShowBar and HideBar add the health bar and order badge for a time and
 * then return to the stack's own settings.
 */
namespace Hexbanner;

// The stack's plate with its number. Simulated battles have none.
public sealed partial class CreatureStack
{
    public CreatureStackIndicationType indicationType = CreatureStackIndicationType.Count;
    /// <summary>
    /// Whether the bar is visible all the time; ShowBar shows it regardless. A change takes effect
    /// when the parts are shown next.
    /// </summary>
    public bool showHealthBar;

    /// <summary>The plate below the stack.</summary>
    public CreatureStackIndication? indication;

    /// <summary>
    /// Runs at the end of Initialize, because it needs the starting side, the count and the hit
    /// points.
    /// </summary>
    private void MakePlate()
    {
        var prototype = BattleScene.current.creatureStackIndicationPrototype;
        if (prototype == null)
            return;
        var plate = Instantiate(prototype, transform.position - Vector3.UnitZ, 0, transform);
        plate.SetActive(true);
        // Has to be set before ShowSide, which returns at once without a plate.
        indication = plate.GetComponent<CreatureStackIndication>()!;
        ShowSide(startPlayer!);
        indication.SetCreatureInfo(this);
        indication.SetEffect(CreatureStackEffectIndication.None);
        ShowParts(indication);
    }

    /// <summary>
    /// Also called when control passes to a side with the other colour. Without a plate the
    /// creature isn't coloured either.
    /// </summary>
    private void ShowSide(BattlePlayerBase side)
    {
        if (indication == null)
            return;
        indication.SetRedIndication(side.redIndication);
        creature.ShowSide(side.redIndication);
    }

    private void ShowCreatureInfo()
    {
        if (indication != null)
            indication.SetCreatureInfo(this);
    }

    /// <summary>
    /// Count and boss parts exclude each other, and None hides both. The health bar doesn't depend
    /// on the type.
    /// </summary>
    private void ShowParts(CreatureStackIndication plate)
    {
        SetShown(plate.creatureCountOpacity, indicationType == CreatureStackIndicationType.Count);
        SetShown(plate.bossOpacity, indicationType == CreatureStackIndicationType.Boss);
        SetShown(plate.healthBar?.opacity, showHealthBar);
    }

    private static void HideParts(CreatureStackIndication plate)
    {
        SetShown(plate.creatureCountOpacity, false);
        SetShown(plate.bossOpacity, false);
        SetShown(plate.healthBar?.opacity, false);
    }

    /// <summary>
    /// Accepts null, so a plate may lack some of its parts.
    /// </summary>
    private static void SetShown(IQvOpaque? part, bool isShown)
    {
        if (part is not null)
            part.opacity = isShown ? 1 : 0;
    }

    /// <summary>
    /// The order badge is left hidden; only ShowBar brings it up. A dead stack's plate isn't shown
    /// again.
    /// </summary>
    public void ShowIndication()
    {
        if (isDead || indication == null)
            return;
        ShowParts(indication);
        SetShown(indication.orderBadge, false);
        SetShown(indication.effect, true);
    }

    /// <summary>
    /// Has no check for death, so the plate of a dead stack can still be hidden.
    /// </summary>
    public void HideIndication()
    {
        if (indication == null)
            return;
        HideParts(indication);
        SetShown(indication.orderBadge, false);
        SetShown(indication.effect, false);
    }

    public void ShowBar()
    {
        if (isDead || indication == null)
            return;
        SetShown(indication.healthBar?.opacity, true);
        SetShown(indication.orderBadge, true);
        indication.damageIndicator?.Show(true);
    }

    public void HideBar()
    {
        if (indication == null)
            return;
        SetShown(indication.orderBadge, false);
        indication.damageIndicator?.Show(false);
        // The bar stays only on a living stack that shows it permanently; otherwise it goes, even
        // if ShowBar had turned it on.
        if (isDead || !showHealthBar)
            SetShown(indication.healthBar?.opacity, false);
    }

    /// <summary>Shows the stack's position in the turn order.</summary>
    public void SetOrder(string text)
    {
        if (!isDead && indication != null && indication.order != null)
            indication.order.text = text;
    }

    /// <summary>The help button keeps its size on the screen, whatever the camera's zoom.</summary>
    public void SetHelpEnabled(bool enabled)
    {
        if (isDead || indication == null)
            return;
        // The scale is set on enabling only, so a zoom while the button is visible needs another
        // call.
        if (enabled && indication.helpVisual != null)
        {
            var scale = BattleScene.current.GetHelpScale();
            indication.helpVisual.transform.localScale = new Vector3(scale, scale, 1);
        }
        SetShown(indication.helpVisual, enabled);
        if (indication.helpButton != null)
            indication.helpButton.IsEnabled = enabled;
    }

    /// <summary>
    /// False whenever there is no plate or no button.
    /// </summary>
    public bool CheckHelpClicked() =>
        indication != null && indication.helpButton != null && indication.helpButton.fireAction;
}

/*
 * Places a copy of the chest prototype on the target tile and fades it in. Apply gets the amount
 * from the subclass's GetReward, then fills, places and activates the copy. A copy that the scene
 * refuses is destroyed.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Drops a chest of gold onto the field.</summary>
public abstract class ActionChestBase : LegacyCreatureAction
{
    public FieldChest? chestPrototype;
    public bool orientAsOwner;
    public bool animateOpacity = true;
    public bool waitForTextures = true;

    /// <summary>False when there is no chest.</summary>
    public abstract bool GetReward(out int coins);

    public override void Apply(FieldTile? target)
    {
        // The reward is drawn first, so its random numbers are used up even when the tile is
        // occupied.
        if (!GetReward(out var coins) || chestPrototype == null || targetTile?.IsFreeFor(chestPrototype) != true)
            return;
        var chest = Instantiate(chestPrototype);
        // GetReward can succeed with 0 or fewer coins; the chest then appears without rewards.
        chest.rewards = coins > 0 ? [new BattleReward { gold = coins }] : [];
        if (!BattleScene.current.PlaceObject(chest, targetTile))
        {
            Destroy(chest.gameObject);
            return;
        }
        chest.gameObject.SetActive(true);
        if (orientAsOwner && owner != null && owner.creature.isLookingLeft)
            chest.transform.localScale *= new Vector3(-1, 1, 1);
        if (chest.sprite != null)
            RunAlong(AnimateOpacity(chest.sprite));
    }

    private IEnumerator AnimateOpacity(QvSprite sprite)
    {
        // Hidden before the first wait, so that the sprite doesn't show while textures load.
        sprite.opacity = 0;
        while (waitForTextures && QvTextureManager.current.isLoading)
            yield return null;
        if (animateOpacity)
            yield return Summons.FadeIn(sprite, 1);
        else
            sprite.opacity = 1;
    }
}

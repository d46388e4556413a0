/*
 * Plays the result as a single coroutine: AnimateRoutine yields one step after the other, and each
 * starts when the previous one has ended. Steps whose elements are missing or hidden return null
 * instead of a routine. Over drives most steps with a share from 0 to 1, and its last call with 1
 * is where they set their exact final state. The ranks, loot icons, slots and crops come from the
 * configuring methods, which must have run before.
 */
using System.Collections;

namespace Hexbanner;

// Animates the numbers of the result one after the other.
public sealed partial class BattleEndPopup
{
    private const float PopInSeconds = 0.5f;
    private const float PopInScale = 2.5f;
    private const float LongestCount = 3;
    private const float AmountPerSecond = 500;
    private const float RatingPerSecond = 20;

    /// <summary>Pixels of the experience bar's sprite.</summary>
    private const float CropPerSecond = 100;

    /// <summary>The amount of gold that is currently shown.</summary>
    private int _gold;

    private IEnumerator AnimateRoutine()
    {
        if (rewardText != null)
        {
            yield return new WaitSeconds(0.5f);
            yield return PopIn(rewardOpacity);
        }
        // CountRating writes to ratingText without a check of its own, so it relies on this
        // condition.
        if (ratingText != null)
            yield return CountRating();
        if (teamFightPoints > 0)
        {
            // ConfigureDuel activates at most one of these two rows; for the other one CountPoints
            // returns null.
            yield return CountPoints(teamFight, teamFightPointsText);
            yield return CountPoints(onlinePoints, onlinePointsText);
        }
        // Counts up to the full winnings. Heal later counts on from there to BattleResult.gold;
        // without healing this stays the final number.
        yield return CountGold(BattleResult.goldPlus, DurationOf(BattleResult.goldPlus));
        foreach (var icon in _lootIcons ?? [])
            if (icon != null)
                yield return ShowLoot(icon);
        if (!noHealing)
        {
            if (recoveryText != null)
                yield return PopIn(recoveryOpacity);
            yield return Heal();
        }
        yield return FillExperience();
        yield return ShowNewLevel();
    }

    /// <summary>Calls an action with the elapsed share of a time, and finally with 1. A tap skips to the end.</summary>
    private IEnumerator Over(float seconds, Action<float> show)
    {
        // Shows 0 at once. A duration of 0 skips the loop, so nothing is divided by zero and only
        // the final call is made. The tap flag isn't reset here, so while it is set the following
        // steps end at once as well.
        for (var time = 0f; time < seconds && !_globalTap; time += Time.unscaledDelta)
        {
            show(time / seconds);
            yield return null;
        }
        show(1);
    }

    /// <summary>
    /// 250 take half a second, and everything from 1500 up takes the full 3 seconds.
    /// </summary>
    private static float DurationOf(int amount) => Math.Min(LongestCount, amount / AmountPerSecond);

    private IEnumerator? PopIn(QvOpacityController? node) => node == null ? null : Over(PopInSeconds, part =>
    {
        var scale = float.Lerp(PopInScale, 1, part);
        node.transform.localScale = new Vector3(scale, scale, 1);
        node.opacity = part;
    });

    private IEnumerator ShowLoot(QvSprite icon) => Over(PopInSeconds, part =>
    {
        var scale = float.Lerp(2, 1, part);
        icon.transform.localScale = new Vector3(scale, scale, 1);
        icon.opacity = part;
    });

    private IEnumerator CountRating()
    {
        // ShowRating has already put the old rating into the label, so text and layout are only
        // touched once the number differs.
        var shown = _rankOld;
        return Over(Math.Min(LongestCount, Math.Abs(_rankOld - _rankNew) / RatingPerSecond), part =>
        {
            var rank = QvUtilities.LerpInt(_rankOld, _rankNew, part);
            if (part >= 1)
                rank = _rankNew;
            if (rank == shown)
                return;
            shown = rank;
            ratingText!.text = Tables.FormatAmount(rank);
            if (ratingLayout != null)
                ratingLayout.Layout();
        });
    }

    private IEnumerator? CountPoints(GameObject? row, QvTextMesh? label)
    {
        // No real amount, so that even a 0 is written in the first frame.
        var shown = -1;
        return row == null || !row.activeSelf || label == null ? null : Over(DurationOf(teamFightPoints), part =>
        {
            var points = (int)(teamFightPoints * part);
            if (points == shown)
                return;
            shown = points;
            label.text = Tables.FormatAmount(points);
        });
    }

    private IEnumerator? CountGold(int to, float seconds, Action<float>? also = null)
    {
        // Taken when the method is called, so a second count must not be created before the first
        // has ended.
        var from = _gold;
        return Over(seconds, part =>
        {
            // Comes before the comparison below, because healing has to go on even in frames in
            // which the shown gold stays the same.
            also?.Invoke(part);
            var gold = part >= 1 ? to : QvUtilities.LerpInt(from, to, part);
            if (gold == _gold)
                return;
            _gold = gold;
            if (goldText != null)
                goldText.text = Tables.FormatAmount(gold);
        });
    }

    /// <summary>Reduces the gold while the lost creatures are healed, one kind after the other.</summary>
    private IEnumerator? Heal()
    {
        float Leadership(BattleEndPopupSlot slot) => slot.creature!.leadership * slot.count;
        var (whole, sum, healed) = (_userSlots.Sum(Leadership), 0f, 0);
        // A slot heals when the count reaches the running share of leadership up to and including
        // it: 100 and 300 give the positions 0.25 and 1.
        foreach (var slot in _userSlots)
            slot.healPosition = whole > 0 ? (sum += Leadership(slot)) / whole : 1;
        return CountGold(BattleResult.gold, DurationOf(BattleResult.goldMinus), part =>
        {
            // Several slots may be due in one frame. The index only grows, so none is healed
            // twice, and a part of 1 takes the rest even if rounding left a position slightly
            // above 1.
            while (healed < _userSlots.Count && (part >= 1 || _userSlots[healed].healPosition <= part))
                _userSlots[healed++].Heal();
        });
    }

    /// <summary>Can't be skipped by a tap.</summary>
    private IEnumerator FillExperience()
    {
        var crop = _startXPCrop;
        // The crop shrinks as the bar fills: from 80 to 30 takes about half a second. Math.Max
        // stops it exactly at the end value, which the loop's condition needs to finish.
        for (var delta = 0f; crop != _endXPCrop; delta += CropPerSecond * Time.unscaledDelta)
        {
            var next = Math.Max(_endXPCrop, _startXPCrop - (int)MathF.Floor(delta));
            if (next != crop)
                CropExperience(crop = next);
            yield return null;
        }
    }

    private IEnumerator? ShowNewLevel()
    {
        var levels = Player.current.ShouldLevelUp();
        if (levels == 0)
        {
            xpText.opacity = 1;
            return null;
        }
        newLevelText.text = Localization.GetMessageFormat("BattleEnd.Level", Player.current.level + levels);
        // Jumps to the bar of the new level, measured with the same total experience.
        CropExperience(CropOf(Player.current.level + levels, Player.current.xp));
        var (from, to) = (HSBColor.FromColor(newLevelText.color), HSBColor.FromColor(levelText.color));
        return Over(PopInSeconds, part =>
        {
            var scale = float.Lerp(PopInScale, 1, part);
            newLevelText.transform.localScale = new Vector3(scale, scale, 1);
            newLevelText.opacity = part;
            // Takes the label's own colour at the end, free of rounding from the conversion to HSB
            // and back.
            newLevelText.color = part >= 1 ? levelText.color : HSBColor.Lerp(from, to, part).ToColor();
            levelText.opacity = 1 - part;
            if (part >= 1)
                xpText.opacity = 1;
        });
    }
}

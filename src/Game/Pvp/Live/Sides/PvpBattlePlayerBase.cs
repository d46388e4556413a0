using System.Collections;

namespace Hexbanner;

/// <summary>A side of a live battle. Its hero, mana and spells come from the "session" message, so they are the same on all devices.</summary>
public abstract class PvpBattlePlayerBase : BattlePlayerBase
{
    private const float PopInSeconds = 0.43f;

    public int startRunes;

    /// <summary>Whether a spell can still be cast in this round. There is one for each round.</summary>
    protected bool _spellsAvailable;

    public int index;
    public PvpBattleConfiguration config;

    protected void Setup(int index, PvpBattleConfiguration config, DuelsEnemy player)
    {
        this.index = index;
        this.config = config;
        this.player = player;
        pvpEffects = Tables.GetPvpEffects(config.effects) ?? [];
    }

    public override bool hasSpecialButton => true;
    public override bool isSpecialButtonAvailable => _spellsAvailable;

    public override void Configure()
    {
        if (config.hasTurnClock && BattleScene.current.battleSceneTimer is { } clock && clock.playerTurn.opacityController is { } node)
            node.opacity = 1;
        maxRunes = spellProvider.GetMaxRunes();
        runes = startRunes = Math.Clamp(spellProvider?.runes ?? 0, 0, maxRunes);
        startDiamonds = Player.current.diamonds;
        InstantiateSpells(spellProvider, this, out var spells);
        availableSpells = spells;
    }

    public override void Initialize(SpellsButton? specialButton) => BindSpells();

    public override Spell? FindSpell(string? name) => FindOwnSpell(name);

    /// <summary>All devices check this before they execute a decision.</summary>
    public override bool CheckSpellAvailable(Spell spell) => _spellsAvailable && runes >= spell.runeCost;

    public override void ConsumeSpell(Spell spell)
    {
        runes = Math.Max(0, runes - spell.runeCost);
        _spellsAvailable = false;
        if (side != PlayerSide.Player)
            return;
        Player.current.SpendRunes(spell.runeCost);
        LocalSave();
    }

    public override IEnumerator? StartNewTurn()
    {
        _spellsAvailable = true;
        if (!gainsMana)
            yield break;
        var sequence = AnimationSequence.Acquire();
        AddRunes(1, false, sequence);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
    }

    /// <summary>Lets the turn clock show whose turn it is.</summary>
    public override IEnumerator? OnPlayerChange(BattlePlayerBase? prevPlayer)
    {
        var scene = BattleScene.current;
        if (scene.battleSceneTimer is not { } clock)
            yield break;
        clock.timerLabel.text = "";
        clock.refreshIcon.opacity = 0;
        var isOurs = side == PlayerSide.Player;
        (clock.playerTurnIcon.opacity, clock.enemyTurnIcon.opacity) = isOurs ? (1, 0) : (0, 1);
        if (scene.playerParticleAnim != null)
            scene.playerParticleAnim.Stop();
        if (isOurs && scene.playerParticle != null)
            (scene.playerParticleAnim = AddSparks(scene.playerParticle, clock)).Play();
        for (var t = 0f; t < PopInSeconds; t += Time.unscaledDelta)
        {
            SetScale(clock, Easings.easeOutExpo(0, 1, t / PopInSeconds));
            yield return null;
        }
        SetScale(clock, 1);
    }

    private static ParticleAnimation AddSparks(ParticleAnimation prototype, BattleSceneTimer clock)
    {
        var sparks = Instantiate(prototype);
        Utilities.AttachTo(sparks.transform, clock.playerTurn.transform, new Vector3(-1, 1, -1));
        sparks.gameObject.SetActive(true);
        return sparks;
    }

    private static void SetScale(BattleSceneTimer clock, float scale) => clock.transform.localScale = new Vector3(scale, scale, 1);

    /// <summary>Lets the hero greet. False when there is none.</summary>
    /// <param name="previousFaction">The faction whose greeting was already said. A second hero of the same faction says something else.</param>
    public virtual bool Greet(CreatureFaction? previousFaction)
    {
        if (_hero == null || previousFaction == CreatureFaction.Unknown)
            return false;
        var faction = player!.faction == previousFaction ? CreatureFaction.Unknown : player.faction;
        _hero.Say($"Factions.{faction}.ChatIntro", false, false);
        return true;
    }
}

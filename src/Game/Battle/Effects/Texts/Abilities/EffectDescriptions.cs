namespace Hexbanner;

public sealed class CreatureActionDescriptionBurnEffect : CreatureActionDescription
{
    public BurnEffect? effect;
    public ActionBuff? actionBuff;
    public string template = "";
    public string templateRounds = "";
    public string range = "";
    public string turns = "";
    public string actionBuffDamage = "";
}

public sealed class CreatureActionDescriptionAttackEffect : CreatureActionDescription
{
    public AttackEffect? effect;
    public string template = "";
    public string templateRounds = "";
}

public sealed class CreatureActionDescriptionBackfireEffect : CreatureActionDescription
{
    public BackfireEffect? effect;
    public string damage = "";
    public string rounds = "";
}

public sealed class CreatureActionDescriptionBuffBackFire : CreatureActionDescription
{
    public ActionBuffBackfire? action;
    public AttackEffect? attackEffect;
    public string damageTemplate = "";
    public string bonus = "";
    public string turns = "";
}

public sealed class CreatureActionDescriptionBurstEffect : CreatureActionDescription
{
    public BurstEffect? effect;
    public string speed = "";
    public string damage = "";
    public string defense = "";
}

public sealed class CreatureActionDescriptionCurseEffect : CreatureActionDescription
{
    public CurseEffect? effect;
    public string templatePercent = "";
    public string turns = "";
}

public sealed class CreatureActionDescriptionDamageTypeEffect : CreatureActionDescription
{
    public DamageTypeEffect? effect;
    public string templateRounds = "";
}

public sealed class CreatureActionDescriptionDefense : CreatureActionDescription
{
    public DefenseEffect? effect;
    public string templatePhys = "";
    public string templateMag = "";
}

public sealed class CreatureActionDescriptionDefenseFactorEffect : CreatureActionDescription
{
    public DefenseFactorEffect? effect;
    public string template = "";
    public string templateRounds = "";
}

public sealed class CreatureActionDescriptionFreezeEffect : CreatureActionDescription
{
    public FreezeEffect? effect;
    public string template = "";
    public int decrease;
}

public sealed class CreatureActionDescriptionGolemDefenseEffect : CreatureActionDescription
{
    public GolemDefenseEffect? effect;
    public string templateRounds = "";
    public string speed = "";
    public string factor = "";
}

public sealed class CreatureActionDescriptionInitiativeEffect : CreatureActionDescription
{
    public InitiativeEffect? effect;
    public string template = "";
    public string turns = "";
}

public sealed class CreatureActionDescriptionLevelConditionalEffect : CreatureActionDescription
{
    public SpeedEffect? effect;
    public LevelConditionalEffectBuilder? builder;
    public string template = "";
    public string templateLevel = "";
    public string templateLevelMax = "";
}

public sealed class CreatureActionDescriptionLeadershipLevelConditionalEffect : CreatureActionDescription
{
    public LeadershipLevelConditionalEffectBuilder? builder;
    public string templateLevel = "";
    public string templateLeadership = "";
}

public sealed class CreatureActionDescriptionRangedVeilEffect : CreatureActionDescription
{
    public RangedVeilEffect? effect;
    public string templateRounds = "";
    public string templatePossibility = "";
}

public sealed class CreatureActionDescriptionSilenceEffect : CreatureActionDescription
{
    public SilenceEffect? effect;
    public string template = "";
}

public sealed class CreatureActionDescriptionSilenceConditionalEffect : CreatureActionDescription
{
    public SilenceNonDispellEffect? effect;
    public ActionTargetingBuffAbilitiesConditional? buff;
    public string lead = "";
    public string level = "";
    public string template = "";
}

public sealed class CreatureActionDescriptionSilenceLevelConditionalEffect : CreatureActionDescription
{
    public SilenceNonDispellEffect? effect;
    public ActionTargetingBuffLevelConditional? buff;
    public string level = "";
    public string template = "";
}

public sealed class CreatureActionDescriptionSpeedEffect : CreatureActionDescription
{
    public SpeedEffect? effect;
    public LevelSelfConditionalEffectBuilder? effectBuilder;
    public string template = "";
    public string levels = "";
}

public sealed class CreatureActionDescriptionStunEffect : CreatureActionDescription
{
    public StunEffect? effect;
    public string template = "";
}

public sealed class CreatureActionDescriptionWulfLeader : CreatureActionDescription
{
    public InitiativeEffect? effect;
    public ActionBuffRandomWulfLeader? actionBuff;
    public AttackEffect? attackEffect;
    public string template = "";
    public string turns = "";
    public string minTargets = "";
    public string maxTargets = "";
    public string weakness = "";
}

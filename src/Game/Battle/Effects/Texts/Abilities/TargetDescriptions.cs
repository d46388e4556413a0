namespace Hexbanner;

public sealed class CreatureActionDescriptionHypnosis : CreatureActionDescription
{
    public ActionBuffHypnosis? buff;
    public string level = "";
    public string lead = "";
    public string cells = "";
    public string damage = "";
    public string range = "";
}

public sealed class CreatureActionDescriptionDemonessControl : CreatureActionDescription
{
    public ActionTargetingBuffDemonessControl? control;
    public string template = "";
    public string levels = "";
    public string max_levels = "";
    public string range = "";
}

public sealed class CreatureActionDescriptionPossessedControl : CreatureActionDescription
{
    public ActionTargetingBuffPossesedControl? control;
    public string template = "";
    public string levels = "";
    public string templatePvp = "";
}

public sealed class CreatureActionDescriptionSoulReaperEffect : CreatureActionDescription
{
    public ActionMeleeHalf? control;
    public string template = "";
}

public sealed class CreatureActionDescriptionDemon : CreatureActionDescription
{
    public ActionBuffDemon? buff;
    public string templateLevel = "";
}

public sealed class CreatureActionDescriptionActionWaveCryLevels : CreatureActionDescription
{
    public ActionWaveFear? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionActionBuffTarget : CreatureActionDescription
{
    public ActionBuffTargetBonus? action;
    public string targets = "";
}

public sealed class CreatureActionDescriptionBuffMassBard : CreatureActionDescription
{
    public ActionBuffRandom? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionCharges : CreatureActionDescription
{
    public CreatureAction? action;
    public string templateCharges = "";
}

public sealed class CreatureActionDescriptionRange : CreatureActionDescription
{
    public LegacyCreatureAction? action;
    public string templateMin = "";
    public string templateRange = "";
}

public sealed class CreatureActionDescriptionButcher : CreatureActionDescription
{
    public ActionRangedButcher? action;
    public string templateMin = "";
    public string templateRange = "";
    public string maxLevel = "";
}

public sealed class CreatureActionDescriptionJump : CreatureActionDescription
{
    public ActionTargetingMove? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionTeleport : CreatureActionDescription
{
    public ActionTargetingPlaceCreature? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionTargetingPlaceCreature : CreatureActionDescription
{
    public ActionTargetingPlaceCreature? action;
    public string range = "";
}

public sealed class CreatureActionDescriptionInfernalSpot : CreatureActionDescription
{
    public ActionTeleport? effect;
    public string rounds = "";
}

public sealed class CreatureActionDescriptionActionWaveSplashRange : CreatureActionDescription
{
    public ActionWaveSplashImp? action;
    public string templateRange = "";
}

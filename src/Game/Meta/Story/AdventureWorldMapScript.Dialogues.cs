/*
 * Holds the talks of the campaign that only show text. A method describes who speaks which lines
 * and returns the enumerator of Talk, which opens the box, speaks line after line and closes it;
 * nothing appears until that enumerator is run. The name of a method does two jobs: events start
 * it by that name, and Talk builds the text keys from it. A renamed method therefore needs its
 * events and its texts renamed as well.
 */
using System.Collections;

namespace Hexbanner;

// Dialogues without any effect, in the order of the campaign.
public sealed partial class AdventureWorldMapScript
{
    /// <summary>
    /// The lines become the keys "AdventureWorldMapScript.ChatC1M2WolfYoung.1" and ".2".
    /// </summary>
    public IEnumerator ChatC1M2WolfYoung() => Talk([Left("face_healer", 1, 2)]);
    /// <summary>
    /// An outro is a scene with its own keys, so its numbers start again at 1.
    /// </summary>
    public IEnumerator ChatC1M2WolfYoungOutro() => Talk([Left("face_healer", 1)]);
    /// <summary>
    /// Numbers run through the whole scene and don't restart with the speaker: the healer says 1,
    /// the archer then 2 and 3.
    /// </summary>
    public IEnumerator ChatC1M3ArcherVagabond() => Talk([Left("face_healer", 1), Right("face_archer_vagabond", 2, 3)]);
    /// <summary>
    /// Numbers start at 1 because 0 is Silence, for which Talk shows "..." instead of looking up a
    /// text.
    /// </summary>
    public IEnumerator ChatC1M4Bandit() => Talk([Right("face_archer_bandit", 1, 2)]);
    public IEnumerator ChatC1M5YoungGoblin() => Talk([Right("face_goblin_young", 1, 2)]);
    /// <summary>
    /// Without speeches, Talk opens the box and closes it again without a line. The method still
    /// has to exist for an event that starts it by name.
    /// </summary>
    public IEnumerator ChatC1M6Ghost() => Talk([]);
    public IEnumerator ChatC1M7GoblinBrewar() => Talk([Right("face_goblin_beer", 1, 2, 3)]);
    /// <summary>
    /// Takes the event because it is started with it as the argument; the talk doesn't use it.
    /// </summary>
    public IEnumerator ChatC1M7Shop(NodeEvent _) => Talk([Left(Hero, 1, 2)]);
    /// <summary>
    /// Hero is only a marker. Speak replaces it with the portrait of the current hero when the line
    /// is spoken, so the talk fits whichever hero the player has then.
    /// </summary>
    public IEnumerator ChatC1M8S1Goblin() => Talk([Left(Hero, 1, 2)]);
    public IEnumerator ChatC1M10Golem() => Talk([Right("face_golem", 1), Left(Hero, 2, 3)]);
    public IEnumerator ChatC1M10S1BigBadWolf() => Talk([]);
    public IEnumerator ChatC1M11Smith() => Talk([Right("face_smith", 1, 2)]);

    public IEnumerator ChatA2M1Student() => Talk([Right("face_schoolar", 1, 2)]);
    public IEnumerator ChatA2M2Skeleton() => Talk([Right("face_skeleton", 1, 2)]);
    public IEnumerator ChatA2M3Pyromancer() => Talk([Right("face_schoolar2", 1, 2, 3)]);
    public IEnumerator ChatA2M4Monk() => Talk([Right("face_monk", 1, 2)]);
    /// <summary>
    /// The spelling with a single "s" is part of the text keys and of the portrait's name, while
    /// ChatA3M10Assassin has another spelling in its keys but the same portrait.
    /// </summary>
    public IEnumerator ChatA2M5Assasin() => Talk([Right("face_assasin", 1, 2)]);
    public IEnumerator ChatA2M6Guardian() => Talk([Right("face_guard", 1, 2)]);
    public IEnumerator ChatA2M7Infernal() => Talk([Right("face_infernal", 1, 2)]);
    public IEnumerator ChatA2M8SkeletonHard() => Talk([Right("face_skeleton_hard", 1, 2)]);
    public IEnumerator ChatA2M9FireGolem() => Talk([Right("face_golem_fire", 1, 2)]);

    public IEnumerator ChatA3M1Arbalester() => Talk([Right("face_arbalester", 1, 2)]);
    public IEnumerator ChatA3M2SnowWulf() => Talk([Left(Hero, 1, 2)]);
    public IEnumerator ChatA3M3ArcherIce() => Talk([Right("face_archer_ice", 1, 2)]);
    public IEnumerator ChatA3M4Jinn() => Talk([Right("face_jinn", 1, 2)]);
    /// <summary>
    /// The scene is given explicitly, so the texts are read from
    /// "AdventureWorldMapScript.ChatA3M6Elementalist.1" and ".2". Without this argument Talk would
    /// look under the name of this method.
    /// </summary>
    public IEnumerator ChatA3M5Elementalist() => Talk([Right("face_elementalist", 1, 2)], "ChatA3M6Elementalist");
    /// <summary>
    /// Shares its portrait with ChatA3M4Jinn and ChatA3M8Jinn, but each of the three has its own
    /// texts, so a change to one leaves the others alone.
    /// </summary>
    public IEnumerator ChatA3M6Jinn() => Talk([Right("face_jinn", 1, 2)]);
    public IEnumerator ChatA3M7GolemSnow() => Talk([Right("face_golem_snow", 1), Left(Hero, 2)]);
    public IEnumerator ChatA3M8Jinn() => Talk([Right("face_jinn", 1)]);
    public IEnumerator ChatA3M9Jarl() => Talk([Right("face_jarl", 1)]);
    public IEnumerator ChatA3M10Assassin() => Talk([Right("face_assasin", 1, 2)]);
    public IEnumerator ChatA3M11SnowKing() => Talk([Right("face_guardian_snow", 1, 2, 3)]);

    public IEnumerator ChatA4M1Bear() => Talk([Left(Hero, 1)]);
    public IEnumerator ChatA4M2Smith() => Talk([Right("face_smith", 1, 2), Left(Hero, 3)]);
    public IEnumerator ChatA4M3GoblinIce() => Talk([Right("face_goblin_ice", 1, 2)]);
    public IEnumerator ChatA4M4Footman() => Talk([Right("face_footman", 1), Left(Hero, 2)]);
    public IEnumerator ChatA4M4FootmanOutro() => Talk([Left(Hero, 1)]);
    public IEnumerator ChatA4M5Knight() => Talk([Right("face_knight", 1, 2)]);
    /// <summary>
    /// The speaker after the battle has a different portrait from the one in ChatA4M5Knight.
    /// </summary>
    public IEnumerator ChatA4M5KnightOutro() => Talk([Right("face_neophyte3", 1, 2, 3), Left(Hero, 4)]);
    public IEnumerator ChatA4M6Scout() => Talk([Right("face_scout", 1, 2)]);
    public IEnumerator ChatA4M7PirateGirl() => Talk([Right("face_daredevil", 1, 2)]);
    public IEnumerator ChatA4M8Hunter() => Talk([Right("face_hunter", 1, 2)]);
    public IEnumerator ChatA4M9Wulf() => Talk([Left(Hero, 1, 2)]);
    public IEnumerator ChatA4M10Yeti() => Talk([Right("face_yeti", 1, 2)]);
    /// <summary>
    /// One box serves the whole exchange: the wizard speaks 1 on the right, the hero 2 on the left,
    /// and the wizard 3 and 4. A speaker who returns needs a new entry, since the array gives the
    /// order of speaking.
    /// </summary>
    public IEnumerator ChatA4M11Wizard() => Talk([Right("face_wizard", 1), Left(Hero, 2), Right("face_wizard", 3, 4)]);

    public IEnumerator ChatA5M0Goblin() => Talk([Right("face_goblin", 1, 2)]);
    public IEnumerator ChatA5M1Ent() => Talk([Right("face_ent", 1, 2)]);
    public IEnumerator ChatA5M2Calypso() => Talk([Right("face_calypso", 1, 2)]);
    public IEnumerator ChatA5M3Orc() => Talk([Right("face_orc", 1, 2, 3)]);
    public IEnumerator ChatA5M4Possessed() => Talk([Right("face_possessed", 1, 2)]);
    public IEnumerator ChatA5M5Ogr() => Talk([Right("face_ogre", 1, 2), Left(Hero, 3), Right("face_ogre", 4)]);
    public IEnumerator ChatA5M6OrcShaman() => Talk([Right("face_shaman", 1, 2)]);

    /// <summary>
    /// The same pattern of question, answer and reply, with one line for each turn.
    /// </summary>
    public IEnumerator ChatA6M1Barbarian() => Talk([Right("face_barbarian", 1), Left(Hero, 2), Right("face_barbarian", 3)]);
    public IEnumerator ChatA6M2Zombie() => Talk([Right("face_zombie", 1), Left(Hero, 2)]);
    public IEnumerator ChatA6M3GhostDreadful() => Talk([Right("face_ghost_dreadful", 1, 2), Left(Hero, 3)]);
    public IEnumerator ChatA6M4SeaDevil() => Talk([Right("face_seadevil", 1, 2)]);
    public IEnumerator ChatA6M5Cyclop() => Talk([Right("face_cyclop", 1), Left(Hero, 2), Right("face_cyclop", 3)]);
    public IEnumerator ChatA6M6ToughGuy() => Talk([Right("face_toughguy", 1, 2)]);
    /// <summary>
    /// The talk before the battle; what follows the victory, including the end of the story, is in
    /// ChatA6M7ThiefKingOutro.
    /// </summary>
    public IEnumerator ChatA6M7ThiefKing() => Talk([Right("face_thief_king", 1, 2), Left(Hero, 3)]);
}

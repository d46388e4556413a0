// Duels, as far as battles and the city ask for them. Delete this file when these have landed themselves.
namespace Hexbanner;

// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
public partial class BossSelectionPopup : Popup { public void Refresh(JObject config) { } }

public partial class RaidbossBattleStartPopup : Popup
{
    public bool isRaidbossBattle;
    public JObject? selectionConfig;
    public string[] army = [];
    public BossComplexity complexity;
    public Action? OnComplete, onStart;

    public static RaidbossBattleStartPopup Spawn(string[] army, bool isStoryBattle, string[] playerArmy) => Spawn(Prototype<RaidbossBattleStartPopup>());
}

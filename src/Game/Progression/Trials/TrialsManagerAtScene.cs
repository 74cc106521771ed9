namespace Pell2;

/// <summary>The arena's fights, the first one for trial 1, and the furniture that is carried in for each of them.</summary>
public class TrialsManagerAtScene : Component
{
    [Rows("Trial")] public List<Trial> combatDataSos = [];

    /// <summary>A group for each dress, and one called "Trial_7" for what only that evening needs.</summary>
    public GameObject furniture;

    public void StartCombat(int level)
    {
        Trial trial = combatDataSos[level - 1];
        foreach (GameObject piece in furniture.Children)
            piece.SetActive(piece.name == trial.dress || piece.name == $"Trial_{level}");
        CombatManagerUi.instance!.CombatStartFromDailyBossLevel(trial);
    }
}

/// <summary><c>&lt;Trial dress="Dress_Feast"&gt;&lt;Foe kind="OrkMage" level="22"/&gt;&lt;/Trial&gt;</c></summary>
public class Trial : CombatDataSo
{
    public string dress = "";
}

namespace Pell2;

/// <summary>The arena's fights, starting with trial 1, and the furniture for each of them.</summary>
public class TrialsManagerAtScene : Component
{
    [ListElement("Trial")] public List<Trial> combatDataSos = [];

    /// <summary>Contains a group for each value of <see cref="Trial.dress"/>, and groups such as "Trial_7" for a single fight.</summary>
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

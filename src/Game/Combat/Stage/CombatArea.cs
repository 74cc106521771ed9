namespace Pell2;

/// <summary>
/// The place where the fights of a level are shown, outside its map. Enemies stand in three rows of five positions in front of its camera.
/// </summary>
public class CombatArea : Component
{
    const float TurnSeconds = 0.5f, StepSeconds = 0.5f;

    static readonly Colour red = new(1, 0.1f, 0.05f), green = new(0.1f, 1, 0.1f), amber = new(1, 0.78f, 0.1f);

    [SerializedName("CombatCamera")] public Camera combatCamera;
    [SerializedName("EnemyAttackParticlePosition")] public Transform enemyAttackParticlePosition;
    [SerializedName("PositionLineFrontEffect")] public GameObject frontLine;
    [SerializedName("PositionLineMiddleEffect")] public GameObject middleLine;
    [SerializedName("PositionLineBackEffect")] public GameObject backLine;
    [SerializedName("FormationCont")] public GameObject formationCont;
    [SerializedName("CombatEnemiesCont")] public GameObject combatEnemiesCont;
    public Template CombatEnemy, CombatDrop, SummonedSpider;

    public static string NameOf(CombatDataSo encounter) => $"CombatArea_{encounter.combatAreaId}";

    protected override void OnCreated()
    {
        combatCamera.gameObject.SetActive(false);
        HideLineEffects();
    }

    Vector3 PositionOf(Character enemy) => formationCont.Child($"{enemy.spawnPositionIndex}")!.transform.position;

    // ---- Figures ----

    public Enemy SpawnEnemy(Character character)
    {
        Enemy enemy = CombatEnemy.Copy<Enemy>(combatEnemiesCont);
        enemy.transform.position = PositionOf(character);
        enemy.transform.LookAt(combatCamera.transform.position);
        enemy.Spawn(character);
        return enemy;
    }

    /// <summary>Placed between the party and the front row, facing the enemies.</summary>
    public void SpawnSummon(Character character)
    {
        const float DistanceToRow = 2.5f;
        Summon summon = SummonedSpider.Copy<Summon>(combatEnemiesCont);
        Vector3 position = formationCont.Child("1")!.transform.position, toParty = combatCamera.transform.position - position;
        summon.transform.position = position + Vector3.Normalize(toParty with { Y = 0 }) * DistanceToRow;
        summon.transform.yaw = Angles.YawTowards(-toParty);
        summon.Spawn(character);
    }

    public Summon? FindSummon(Character character) => combatEnemiesCont.GetAllBelow<Summon>().FirstOrDefault(summon => summon.character == character);

    /// <summary>Called when an enemy was moved to another position.</summary>
    public void MoveToItsPoint(Enemy enemy)
    {
        Vector3 position = PositionOf(enemy.character);
        enemy.transform.MoveTo(position, StepSeconds);
        enemy.transform.TurnTo(Angles.YawTowards(combatCamera.transform.position - position), TurnSeconds);
    }

    /// <summary>Placed beside the enemy, which is still falling, and whose position can be taken by another.</summary>
    public void AddDrop(Enemy deadEnemy, List<LootItemWithAmount> items)
    {
        const float SideOffset = 0.8f;
        Vector3 position = deadEnemy.transform.position - deadEnemy.transform.right * SideOffset;
        CombatDrop.Copy<CombatDrop>(combatEnemiesCont, combatEnemiesCont.transform.ToLocal(position)).itemsToAdd = items;
    }

    /// <summary>Removes enemies, summoned creatures and drops.</summary>
    public void ClearEnemiesFromWorld()
    {
        foreach (GameObject child in combatEnemiesCont.Children.ToArray())
            child.Remove();
    }

    // ---- Range of a skill ----

    /// <summary>Colours the ground below each row: green for full effect, amber for a reduced one, red if the skill can't reach it.</summary>
    public void ShowLineEffects(BaseSkill skill)
    {
        HideLineEffects();
        if (skill.skillTarget is BaseSkill.SkillTarget.SingleFriendly or BaseSkill.SkillTarget.AoeFriendly)
            return;
        Show(frontLine, CharacterPosition.Front);
        Show(middleLine, CharacterPosition.Middle);
        Show(backLine, CharacterPosition.Back);

        void Show(GameObject line, CharacterPosition row)
        {
            Colour colour = GetStrength(skill, row) switch { 0 => red, < 0.9f => amber, _ => green };
            foreach (Effect effect in line.GetAllBelow<Effect>())
                effect.tint = colour;
            line.SetActive(true);
        }
    }

    /// <summary>Effect of a skill in a row, from 0 to 1.</summary>
    public static float GetStrength(BaseSkill skill, CharacterPosition row) =>
        skill is not WeaponAttack ? skill.Reaches(row) ? 1 : 0
        : skill.usingCharacter.GetEquippedWeapon() == null ? 0 : WeaponRange.GetPositionPenalityForRow(row, skill.usingCharacter);

    public void HideLineEffects()
    {
        foreach (GameObject line in (GameObject[])[frontLine, middleLine, backLine])
            line.SetActive(false);
    }
}

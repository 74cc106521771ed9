namespace Pell2;

// The combat area: its camera, and the characters in it.
public partial class CombatManagerUi
{
    bool isCombatCameraActive;

    /// <summary>Local position of the party's camera before it moved away from an enemy.</summary>
    Vector3? usualCameraPlace;

    readonly List<Enemy> spawnedEnemies = [];

    /// <summary>Number of enemies in this fight that have dropped a potion; see <see cref="FightLoot.GetCombatDrop"/>.</summary>
    int combatDrops;

    // ---- Camera ----

    /// <summary>The camera that renders the world at the moment.</summary>
    public static Camera GetMainCamera() => instance is { isCombatCameraActive: true } combat ? combat.area.combatCamera : Game.mainCamera;

    /// <summary>
    /// The enemy may be behind the party; only the camera turns. An enemy right in front of it would fill the picture, so the
    /// camera then goes to the opposite side of the party.
    /// </summary>
    void WatchEnemy(Transform enemy)
    {
        const float Seconds = 0.25f, EnemyTurnSeconds = 0.5f, MinDistance = 3;
        Transform cameraTransform = Game.mainCamera.transform;
        Tween.CompleteAll(cameraTransform);   // it may be on its way back from a dialog that the fight has ended
        Vector3 place = cameraTransform.position, party = Game.playerObject.transform.position;
        Vector3 fromEnemy = (party - enemy.position) with { Y = 0 };
        if (((place - enemy.position) with { Y = 0 }).Length() < MinDistance && fromEnemy != Vector3.Zero)
        {
            usualCameraPlace ??= cameraTransform.localPosition;
            float distanceToParty = ((place - party) with { Y = 0 }).Length();
            place = (party + Vector3.Normalize(fromEnemy) * distanceToParty) with { Y = place.Y };
            cameraTransform.MoveTo(place, Seconds);
            enemy.LookTowards(place, EnemyTurnSeconds);
        }
        cameraTransform.TurnTo(Angles.YawTowards(enemy.position - place), Seconds);
    }

    /// <summary>The party keeps its position while it is in the arena, so its own camera would be outside the hall.</summary>
    void WatchArena()
    {
        Transform cameraTransform = Game.mainCamera.transform, stage = area.combatCamera.transform;
        Tween.CompleteAll(cameraTransform);
        usualCameraPlace ??= cameraTransform.localPosition;
        cameraTransform.position = stage.position;
        cameraTransform.localAngles = cameraTransform.localAngles with { X = stage.localAngles.X };   // the party may look down
        cameraTransform.yaw = stage.yaw;
    }

    void SwitchToCombatCamera() => SwitchCamera(toCombatCamera: true);

    /// <summary>Also makes the camera look ahead again: it watched the enemy when the fight began.</summary>
    void SwitchToPlayerCamera()
    {
        SwitchCamera(toCombatCamera: false);
        Transform cameraTransform = Game.mainCamera.transform;
        Tween.StopAll(cameraTransform);
        cameraTransform.localAngles = cameraTransform.localAngles with { Y = 0 };
        cameraTransform.localPosition = usualCameraPlace ?? cameraTransform.localPosition;
        usualCameraPlace = null;
    }

    void SwitchCamera(bool toCombatCamera)
    {
        isCombatCameraActive = toCombatCamera;
        area.combatCamera.gameObject.SetActive(toCombatCamera);
        Game.mainCamera.gameObject.SetActive(!toCombatCamera);
        foreach (Enemy enemy in spawnedEnemies)
            enemy.ShowBar(toCombatCamera);
    }

    // ---- Figures ----

    public Enemy? GetSceneObjectForEnemyCharacter(Character character) => spawnedEnemies.Find(enemy => enemy.character == character);

    void Spawn(Character character)
    {
        if (character.IsEnemy)
        {
            Enemy enemy = area.SpawnEnemy(character);
            enemy.ShowBar(isCombatCameraActive);
            spawnedEnemies.Add(enemy);
        }
        else
            area.SpawnSummon(character);
    }

    void CharacterJoined(Character character)
    {
        Spawn(character);
        FillParticipansAvatars();
    }

    public void EnemyMoved(Enemy enemy) => area.MoveToItsPoint(enemy);

    /// <summary>Called by the settings.</summary>
    public void CombatSpeedChanged()
    {
        foreach (Enemy enemy in spawnedEnemies)
            enemy.CombatSpeedChanged();
    }

    void HideAllActiveEnemyPaticle()
    {
        foreach (Enemy enemy in spawnedEnemies)
            enemy.HideActiveInTurnParticle();
    }

    void CharacterDead(Character character)
    {
        if (character.IsEnemy)
            GameEvents.Raise(new EnemyKilled(character.enemyRace, character.enemyClass));
        if (!character.IsEnemy || fight!.GetLiving(CharacterType.Enemy).Count == 0 || GetSceneObjectForEnemyCharacter(character) is not { } deadEnemy)
            return;
        if (FightLoot.GetCombatDrop(Party, combatDrops) is { Count: > 0 } drop)
        {
            area.AddDrop(deadEnemy, drop);
            combatDrops++;
        }
        if (combatState != CombatState.EnemyAction)
            ChooseTarget();
    }
}

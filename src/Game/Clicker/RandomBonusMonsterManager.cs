namespace MinigameClicker;

/// <summary>Sometimes a bonus monster flies past. Killing it gives gold.</summary>
public class RandomBonusMonsterManager : Component
{
    const float SecondsBetweenChecks = 5;

    public List<Template> monsters;

    protected override void OnFirstFrame() => CallRepeatedly(CheckSpawn, 0, SecondsBetweenChecks);

    void CheckSpawn()
    {
        if (GameRandom.Range(1, 100) > 80)
            SpawnMonster();
    }

    /// <summary>It flies from one side of the enemy to the other, slightly in front of him.</summary>
    public void SpawnMonster()
    {
        Transform location = Clicker.GetCurrentEnemySpawnLocation().transform;
        int side = GameRandom.Range(0, 2) * 2 - 1;
        float height = GameRandom.Range(-0.3f, 1.2f);
        GameObject monster = GameRandom.Pick(monsters).Copy();
        monster.transform.position = location.position + location.right * 2 * side + location.forward * 0.6f + new Vector3(0, height, 0);
        monster.transform.yaw = location.yaw - 90 * side;
    }
}

/// <summary>The first tap hurts it, the second kills it.</summary>
public class RandomBonusMonster : Component
{
    const float Speed = 1.9f, SecondsUntilRemoved = 3;

    [BodyName] public string body = "";
    public Figure figure;

    int hitTimes;

    Animator Animator => figure.Get<Animator>()!;

    protected override void OnCreated()
    {
        figure.body = body;
        Animator.Set("Fly", true);
        gameObject.Remove(SecondsUntilRemoved);
    }

    protected override void OnFrame()
    {
        if (hitTimes < 2)
            transform.position += transform.forward * Speed * GameTime.delta;
    }

    protected override void OnWorldPress()
    {
        if (Pointer.IsOverInterface || hitTimes >= 2)
            return;
        AudioManager.TapAttack();
        Clicker.ShowTap(this);
        hitTimes++;
        if (hitTimes == 1)
            Animator.Trigger("Hit");
        else
            Die();
    }

    void Die()
    {
        Animator.Set("Fly", false);
        Animator.Trigger("Die");
        AudioManager.GoldDrop();
        Clicker.statsManager.IncreaseStat(StatsManager.BonusEnemyKilled, 1);
        Clicker.ShowGoldParticle(transform.position);
        double gold = Clicker.GetGoldForEnemyAtMaximumLevel() * GameRandom.Range(5, 10);
        Clicker.EarnGold(gold);
        Clicker.floatingTexts.ShowGoldTextAtPosition(GameManager.ToScientificString(gold), new(0, -250));
        gameObject.Remove(afterSeconds: 1);
    }
}

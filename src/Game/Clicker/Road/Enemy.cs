namespace MinigameClicker;

/// <summary>The current enemy. He takes damage until he dies, his time runs out, or the player leaves the level.</summary>
public class Enemy : Component
{
    const float SecondsUntilRemoved = 2;

    public double maxHealth = 100, health = 100;
    public bool isDead;

    /// <summary>Position on the ground. The enemy rises from below it and sinks back.</summary>
    public Transform spawnPosition;

    static readonly Colour hitTint = Colour.Parse("FF9070");

    Vector3 normalScale;

    protected override void OnCreated() => normalScale = transform.localScale;

    public void InitHealth(double newHealth) => maxHealth = health = newHealth;

    protected override void OnWorldPress()
    {
        if (Pointer.IsOverInterface)
            return;
        Clicker.ShowTap(this);
        Clicked();
    }

    public void Clicked(bool isManualClick = true)
    {
        if (isDead)
            return;
        bool isCritical = Clicker.IsCriticalClick();
        double damage = Clicker.GetClickDamage() * (isCritical ? Clicker.GetCriticalClickFactor() : 1);
        if (isManualClick)
            Clicker.statsManager.IncreaseStat(StatsManager.TapCount, 1);
        Clicker.EnemyHurtFromClick(damage, isCritical);
        Flinch();
        Hurt(damage, needAnimation: true);
    }

    /// <summary>Excess damage isn't carried over to the next enemy, but it counts in statistics and quests.</summary>
    public void Hurt(double damageAmount, bool needAnimation)
    {
        if (damageAmount <= 0 || isDead)
            return;
        Clicker.statsManager.IncreaseStat(StatsManager.DamageDealt, damageAmount);
        Clicker.dailyQuestManager.AddAmount(damageAmount, DailyQuest.QuestType.DEAL_DAMAGE);
        health = Math.Max(0, health - damageAmount);
        Clicker.clickerHud.ShowHealth(this);
        if (health == 0)
        {
            isDead = true;
            gameObject.Child("touchArea")!.SetActive(false);   // the next enemy may appear before this one is removed
            PlayDiePhase();
            Clicker.EnemyDead(this);
            gameObject.Remove(SecondsUntilRemoved);
        }
        else if (needAnimation)
            Get<Animator>()!.Trigger("Hit");
    }

    /// <summary>Visible reaction to every tap, even while the hit animation of the last one is playing.</summary>
    void Flinch()
    {
        const float Seconds = 0.14f, ShrinkFraction = 0.07f;
        Figure figure = Get<Figure>()!;
        Tween.StopAll(this);
        Tween.Start(this, Seconds, () => { }, progress =>
        {
            transform.localScale = normalScale * (1 - ShrinkFraction * (1 - progress));
            figure.tint = Colour.Lerp(hitTint, Colour.White, progress);
        });
    }

    void PlayDiePhase()
    {
        Get<Animator>()!.Trigger("Die01");
        SinkTo(depth: 0.5f).After(1);
    }

    /// <summary>Called when the time limit has passed.</summary>
    public void BossKillFailed()
    {
        isDead = true;
        SinkTo(depth: 2.5f);
    }

    /// <summary>An enemy who is beaten while he rises still comes up first, so that the player sees him fall.</summary>
    Tween SinkTo(float depth) => transform.MoveTo(spawnPosition.position - new Vector3(0, depth, 0), 1).With(Ease.QuadIn);

    public void PlayerGoToNextLevel()
    {
        isDead = true;
        gameObject.Remove();
    }
}

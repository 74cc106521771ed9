namespace MinigameClicker;

/// <summary>Whoever stands in the way just now. He takes taps and damage until he falls, gives up waiting, or is left behind.</summary>
public class Enemy : Component
{
    const float GoneAfterSeconds = 2;

    public double maxHealth = 100, health = 100;
    public bool isDead;

    /// <summary>Where he stands; he comes out of the ground and goes back into it.</summary>
    public Transform spawnPosition;

    static readonly Colour struck = Colour.Parse("FF9070");

    Vector3 size;

    protected override void OnCreated() => size = transform.localScale;

    public void InitHealth(double newHealth) => maxHealth = health = newHealth;

    protected override void OnWorldPress()
    {
        if (Pointer.IsOverInterface)
            return;
        GameManager.instance!.ShowTap(this);
        Clicked();
    }

    public void Clicked(bool isManualClick = true)
    {
        if (isDead)
            return;
        GameManager game = GameManager.instance!;
        bool isCritical = game.IsCriticalClick();
        double damage = game.GetClickDamage() * (isCritical ? game.GetCriticalClickFactor() : 1);
        if (isManualClick)
            game.statsManager.IncreaseStat(StatsManager.TapCount, 1);
        game.EnemyHurtFromClick(damage, isCritical);
        Flinch();
        Hurt(damage, needAnimation: true);
    }

    /// <summary>Nothing is carried over to the next one, but all of it counts as damage done.</summary>
    public void Hurt(double damageAmount, bool needAnimation)
    {
        if (damageAmount <= 0 || isDead)
            return;
        GameManager game = GameManager.instance!;
        game.statsManager.IncreaseStat(StatsManager.DamageDealt, damageAmount);
        game.dailyQuestManager.AddAmount(damageAmount, DailyQuest.QuestType.DEAL_DAMAGE);
        health = Math.Max(0, health - damageAmount);
        game.roadUi.ShowHealth(this);
        if (health == 0)
        {
            isDead = true;
            gameObject.Child("touchArea")!.SetActive(false);   // the next one may come before he is gone
            PlayDiePhase();
            game.EnemyDead(this);
            gameObject.Remove(GoneAfterSeconds);
        }
        else if (needAnimation)
            Get<Animator>()!.Trigger("Hit");
    }

    /// <summary>Every tap can be seen, also one that comes while he still reels from the last.</summary>
    void Flinch()
    {
        const float Seconds = 0.14f, Smaller = 0.07f;
        Figure figure = Get<Figure>()!;
        Tween.StopAll(this);
        Tween.Start(this, Seconds, () => { }, share =>
        {
            transform.localScale = size * (1 - Smaller * (1 - share));
            figure.tint = Colour.Lerp(struck, Colour.White, share);
        });
    }

    void PlayDiePhase()
    {
        Get<Animator>()!.Trigger("Die01");
        SinkTo(depth: 0.5f).After(1);
    }

    /// <summary>His time is up, and he leaves.</summary>
    public void BossKillFailed()
    {
        isDead = true;
        SinkTo(depth: 2.5f);
    }

    Tween SinkTo(float depth)
    {
        Tween.StopAll(transform);
        return transform.MoveTo(spawnPosition.position - new Vector3(0, depth, 0), 1).With(Ease.QuadIn);
    }

    public void PlayerGoToNextLevel()
    {
        isDead = true;
        gameObject.Remove();
    }
}

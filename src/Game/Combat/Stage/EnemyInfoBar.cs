namespace Pell2;

/// <summary>Shown above an enemy: health and status effects, and the name of the selected target.</summary>
public class EnemyInfoBar : Component
{
    const float HeadOffset = 0.15f;

    /// <summary>Highest position above the floor. Further up, the portraits of the turn order would hide the status effects.</summary>
    const float MaxHeight = 3.15f;

    public Text enemyName;
    public GameObject namePlate;
    public Bar hpBarImage;
    public GameObject targetArrow, statusEffectsContainerTransform;
    public Template StatusEffectIcon;

    Enemy enemy;

    public void SetEnemy(Enemy newEnemy, float height)
    {
        enemy = newEnemy;
        transform.localPosition = new(0, Math.Min(height + HeadOffset, MaxHeight / enemy.transform.worldScale), 0);
        enemyName.text = enemy.character.name;
        hpBarImage.SetImmediately(enemy.character.GetHp() / enemy.character.GetMaxHp());
        UpdateHealthBar();
        ShowAsTarget(false);
    }

    public void UpdateHealthBar()
    {
        float hp = enemy.character.GetHp(), max = enemy.character.GetMaxHp();
        hpBarImage.value = hp / max;
        hpBarImage.text = targetArrow.activeSelf ? $"{hp:0}/{max:0}" : "";
    }

    public void ShowAsTarget(bool isTarget)
    {
        targetArrow.SetActive(isTarget);
        namePlate.SetActive(isTarget);
        Get<Canvas>()!.staysReadable = isTarget;
        Get<Widget>()!.drawOrder = isTarget ? 1 : 0;   // in front of the bars of neighbouring enemies
        UpdateHealthBar();
    }

    public void OnStatusEffectAdded(StatusEffect.BaseStatusEffect effect)
    {
        StatusEffectIcon.Copy<StatusEffectIconUi>(statusEffectsContainerTransform).Init(effect);
        UpdateHealthBar();   // it may raise the maximum health
    }
}

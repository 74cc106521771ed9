namespace CardGame;

/// <summary>A hero's portrait, health and mana.</summary>
public sealed class HeroUi : Component
{
    public Picture avatarImage;
    public CardGem manaGo, healthGo;
    public GameObject damageGo, deadGo;
    public Text damageText;
    public Fader glow;

    Side side;

    public Vector2 place => Get<Widget>()!.position;

    public void StartNewGame(Side newSide, string portrait)
    {
        side = newSide;
        avatarImage.sprite = "Portraits/" + portrait;
        Tween.StopAll(damageGo.Get<Widget>()!);
        damageGo.SetActive(false);
        deadGo.SetActive(false);
        UpdateElements();
    }

    public void UpdateElements()
    {
        healthGo.Show(side.health, side.baseHealth);
        ManaChanged();
    }

    public void ManaChanged() => manaGo.Show(side.mana);

    public void Hurt(int amount)
    {
        CardGameAudioManager.HeroHurt();
        UpdateElements();
        damageText.text = $"{-amount}";
        Widget number = damageGo.Get<Widget>()!, portrait = avatarImage.Get<Widget>()!;
        Tween.StopAll(number);
        number.scale = new(0.4f);
        damageGo.SetActive(true);
        number.ScaleTo(1, 0.15f).With(Ease.BackOut).Then(() =>
        {
            if (side.health < 1 && !deadGo.activeSelf)
            {
                CardGameAudioManager.HeroDead();
                deadGo.SetActive(true);
            }
            number.ScaleTo(0, 0.3f).After(1).Then(() => damageGo.SetActive(false));
        });
        portrait.TurnTo(-5, 0.05f).Then(() => portrait.TurnTo(4, 0.08f).Then(() => portrait.TurnTo(0, 0.12f)));
    }

    public void Heal()
    {
        UpdateElements();
        healthGo.Pulse();
        glow.Appear(0.12f).Then(() => glow.Vanish(0.5f));
    }
}

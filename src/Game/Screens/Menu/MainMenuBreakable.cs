namespace Pell2;

/// <summary>Decorative jar on the main menu that breaks when clicked.</summary>
public class MainMenuBreakable : Component
{
    public GameObject intactGo, breakingGo;
    [SoundName] public string breakSound = "world/jar breaks";

    bool isBreaked;

    protected override void OnCreated() => breakingGo.SetActive(false);

    protected override void OnWorldPress()
    {
        if (isBreaked || Pointer.IsOverInterface)
            return;
        isBreaked = true;
        AudioManager2.PlayAt(this, breakSound, GameRandom.Cosmetic.Range(0.8f, 0.9f));
        AudioManager2.ReciveGold();
        intactGo.SetActive(false);
        breakingGo.SetActive(true);
    }
}

namespace Pell2;

/// <summary>Somebody who may join, as he lies in a level before he does. Who speaks for him listens to <see cref="onTalk"/>.</summary>
public abstract class SleepingCompanion : Component
{
    protected const string Wakes = "WakeUp", Asleep = "beforeWakeUp", HasWoken = "AnimEventWakedUp";

    public event Action? onTalk;

    protected Animator Animator => Get<Animator>()!;
    protected static SpecialVariableManager.SpecialVariableData Story => SpecialVariableManager.instance!.specialVariableData;
    protected void Talk() => onTalk?.Invoke();
}

/// <summary>Aldern, in the chapel. Words don't wake him; the right drink does.</summary>
public class SecondCharacter : SleepingCompanion
{
    const float TapRange = 6.5f;

    bool isWakingUp;

    protected override void OnFirstFrame()
    {
        if (Story.isLevel1SecondCharacterJoined)
            gameObject.SetActive(false);
        else if (!Story.isLevel1SecondCharacterWaked)
            Animator.Play(Asleep);
    }

    public void StartToWakeUp()
    {
        isWakingUp = true;
        Story.isLevel1SecondCharacterWaked = true;
        Animator.Trigger(Wakes);
        Animator.Expect(HasWoken, AnimEventWakedUp);
        AudioManager2.SecondPlayerWakeUp();
    }

    void AnimEventWakedUp()
    {
        isWakingUp = false;
        transform.LookTowards(Game.playerObject.transform.position, 1);
    }

    protected override void OnWorldTap()
    {
        if (isWakingUp || !WorldTap.Reaches(this, TapRange))
            return;
        if (Story.isLevel1SecondCharacterWaked)
            Talk();
        else
            FloatingTextManager.Say("SideQuest/2_Other_1");
    }
}

/// <summary>Dravos, among the graves. He was only being thorough: a tap wakes him, again after every journey until he joins.</summary>
public class ThirdCharacterAtLevel3 : SleepingCompanion
{
    const float TapRange = 3.5f;

    bool isWakedUp;

    protected override void OnFirstFrame()
    {
        if (Story.isThirdCharacterJoined)
            gameObject.SetActive(false);
        else
            Animator.Play(Asleep);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this, TapRange))
            return;
        if (!isWakedUp)
            Animator.Trigger(Wakes);
        isWakedUp = true;
        AudioManager2.ThirdPlayerClick();
        Talk();
    }
}

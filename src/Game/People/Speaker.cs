using static Pell2.BaseNpc.Npc;

namespace Pell2;

/// <summary>Somebody with a body whom one can talk to.</summary>
public class Speaker : Component
{
    const float TurnSeconds = 0.8f, GestureSeconds = 3.6f;

    protected Animator Animator => Get<Animator>()!;

    public virtual void TurnToParty() => transform.LookTowards(Game.playerObject.transform.position, TurnSeconds);

    /// <summary>Hands help with the words, and rest until the next ones.</summary>
    public void Gesture()
    {
        Animator.Set("isTalking", true);
        CancelCalls(nameof(Rest));
        CallLater(Rest, GestureSeconds);
    }

    void Rest() => Animator.Set("isTalking", false);

    public virtual void TalkEnded() => Rest();
}

/// <summary>Somebody who has his place, and turns back to it after a talk.</summary>
public class NpcClick : Speaker
{
    const float TapRange = 8, SecondsBetweenVoices = 10;

    public BaseNpc.Npc npc;

    float usualYaw;
    double lastNpcSoundTime = double.NegativeInfinity;

    protected override void OnFirstFrame() => usualYaw = transform.yaw;

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this, TapRange))
            return;
        BaseNpc person = People.Find(npc);
        if (person.numberOfTalkRows == 0)
        {
            FloatingTextManager.Say("NpcTalk/Busy");
            return;
        }
        if (npc == UndeadMageAtForest && GameTime.unscaledNow > lastNpcSoundTime + SecondsBetweenVoices)
        {
            lastNpcSoundTime = GameTime.unscaledNow;
            AudioManager2.UndeadMageNpcClick();
        }
        NpcManagerUi.instance!.OpenNpcTalkPanel(person, this);
    }

    public override void TalkEnded()
    {
        base.TalkEnded();
        transform.TurnTo(usualYaw, 1);
    }
}

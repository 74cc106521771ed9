using static Pell2.BaseNpc.Npc;

namespace Pell2;

/// <summary>Somebody with a body whom one can talk to.</summary>
public class Speaker : Component
{
    const float TurnSeconds = 0.8f, GestureSeconds = 3.6f;

    protected Animator Animator => Get<Animator>()!;

    /// <summary>To its eyes, which are at the edge of its cell: whoever stands between them and the middle would turn his back.</summary>
    public virtual void TurnToParty() => transform.LookTowards(Game.mainCamera.transform.position, TurnSeconds);

    /// <summary>Hands help with the words, and rest until the next ones.</summary>
    public void Gesture()
    {
        Animator.Set("isTalking", true);
        CancelCalls(nameof(Rest));
        CallLater(Rest, GestureSeconds);
    }

    void Rest() => Animator.Set("isTalking", false);

    public virtual void TalkPanelClosed() => Rest();
}

/// <summary>Somebody from the table of people: a tap begins a talk.</summary>
public abstract class Neighbour : Speaker, ITapRange
{
    public float TapRange => WorldTap.NextCellToo;

    public BaseNpc.Npc npc;

    protected override void OnWorldTap()
    {
        if (!WorldTap.ReachesOrSaysSo(this) || NpcManagerUi.instance!.npcTalkPanelGo.activeSelf)
            return;
        BaseNpc person = People.Find(npc);
        if (person.numberOfTalkRows == 0)
        {
            FloatingTextManager.Say("NpcTalk/Busy");
            return;
        }
        Listen();
        NpcManagerUi.instance!.OpenNpcTalkPanel(person, this);
    }

    /// <summary>Leaves what he was doing.</summary>
    protected virtual void Listen() { }
}

/// <summary>Somebody who has his place, and turns back to it after a talk.</summary>
public class NpcClick : Neighbour
{
    const float SecondsBetweenVoices = 10;

    float usualYaw;
    double lastNpcSoundTime = double.NegativeInfinity;

    protected override void OnFirstFrame() => usualYaw = transform.yaw;

    protected override void Listen()
    {
        if (npc != UndeadMageAtForest || GameTime.unscaledNow <= lastNpcSoundTime + SecondsBetweenVoices)
            return;
        lastNpcSoundTime = GameTime.unscaledNow;
        AudioManager2.UndeadMageNpcClick();
    }

    public override void TalkPanelClosed()
    {
        base.TalkPanelClosed();
        transform.TurnTo(usualYaw, 1);
    }
}

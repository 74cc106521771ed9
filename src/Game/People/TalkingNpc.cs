using static Pell2.BaseNpc.Npc;

namespace Pell2;

/// <summary>A character with a 3D figure that the player can talk to.</summary>
public class TalkingNpc : Component
{
    const float TurnSeconds = 0.8f, GestureSeconds = 3.6f;

    protected Animator Animator => Get<Animator>()!;

    /// <summary>Turns to the camera at the edge of the cell, not to the party's centre: the speaker may stand between the two.</summary>
    public virtual void TurnToParty() => transform.LookTowards(Game.mainCamera.transform.position, TurnSeconds);

    /// <summary>Plays the talking animation for a few seconds.</summary>
    public void Gesture()
    {
        Animator.Set("isTalking", true);
        CancelCalls(nameof(StopGesture));
        CallLater(StopGesture, GestureSeconds);
    }

    void StopGesture() => Animator.Set("isTalking", false);

    public virtual void TalkPanelClosed() => StopGesture();
}

/// <summary>A character from <see cref="People"/>. A tap starts the conversation.</summary>
public abstract class ClickableNpc : TalkingNpc, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;

    public BaseNpc.Npc npc;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this) || NpcManagerUi.instance!.npcTalkPanelGo.activeSelf)
            return;
        BaseNpc person = People.Find(npc);
        if (person.numberOfTalkRows == 0)
        {
            FloatingTextManager.Say("NpcTalk/Busy");
            return;
        }
        OnTalkStarted();
        NpcManagerUi.instance!.OpenNpcTalkPanel(person, this);
    }

    /// <summary>Called when the party starts a conversation.</summary>
    protected virtual void OnTalkStarted() { }
}

/// <summary>A character with a fixed place, who turns back to the original direction after a conversation.</summary>
public class NpcClick : ClickableNpc
{
    const float SecondsBetweenVoices = 10;

    float originalYaw;
    double lastNpcSoundTime = double.NegativeInfinity;

    protected override void OnFirstFrame() => originalYaw = transform.yaw;

    protected override void OnTalkStarted()
    {
        if (npc != UndeadMageAtForest || GameTime.unscaledNow <= lastNpcSoundTime + SecondsBetweenVoices)
            return;
        lastNpcSoundTime = GameTime.unscaledNow;
        AudioManager2.UndeadMageNpcClick();
    }

    public override void TalkPanelClosed()
    {
        base.TalkPanelClosed();
        transform.TurnTo(originalYaw, 1);
    }
}

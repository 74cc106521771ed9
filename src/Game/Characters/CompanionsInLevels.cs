namespace Pell2;

/// <summary>A companion in a level, before joining the party.</summary>
public abstract class CompanionInLevel : TalkingNpc
{
    protected const string WakeUpTrigger = "WakeUp", AsleepState = "beforeWakeUp", WokenUpEvent = "AnimEventWakedUp";

    protected static SpecialVariableManager.SpecialVariableData Story => SpecialVariableManager.instance!.specialVariableData;
    protected void Talk() => NpcManagerUi.instance!.OpenNpcTalkPanel(Speaker, this);

    public abstract BaseNpc Speaker { get; }
    protected abstract CharacterNpcType NpcType { get; }
    protected abstract void AddToParty();

    /// <summary>Saved separately for each world. Companions who have joined are hidden in their level.</summary>
    protected abstract ref bool HasJoined { get; }

    protected override void OnFirstFrame()
    {
        if (HasJoined)
            gameObject.SetActive(false);
    }

    /// <summary>This companion, if he is already in the party. Elite worlds contain the same levels again.</summary>
    protected Character? ExistingMember => Party.GetCharacters().FirstOrDefault(member => member.characterNpcType == NpcType);

    /// <summary>In elite worlds, companions can't be added to the party.</summary>
    public bool CanJoin => Game.currentEliteModeLevel == 0 || ExistingMember != null;

    /// <summary>Replaces the collider of a lying figure with one for a standing figure.</summary>
    protected void StandUp()
    {
        BoxCollider collider = Get<BoxCollider>()!;
        (collider.size, collider.centre) = (new(1.2f, 2, 1.2f), new(0, 1, 0));
        collider.Refresh();
    }

    /// <summary>
    /// Adds the companion to the party. In elite worlds, one who is already in the party only disappears after the dialog, and any other stays in
    /// the level.
    /// </summary>
    public void Join()
    {
        Character? existingMember = ExistingMember;
        if (!CanJoin)
        {
            Speaker.npcData.currentTalkRow = 0;   // repeats the same dialog at the next visit
            return;
        }
        HasJoined = true;
        gameObject.SetActive(false);
        if (existingMember == null)
            AddToParty();
        else
            FloatingTextManager.SayText(Texts.Get("UI/ONLY_ONE_AGAIN", existingMember.name), 4);
        GameEvents.Raise(new CompanionJoined(NpcType));
    }
}

/// <summary>Aldern, in the chapel. Only the Revive Elixir wakes him.</summary>
public class SecondCharacter : CompanionInLevel, IItemTarget, ITapRange
{
    public float TapRange => 6.5f;
    public const int ReviveElixir = 7001;

    bool isWakingUp;

    public override BaseNpc Speaker => People.Aldern;
    protected override CharacterNpcType NpcType => CharacterNpcType.FirstFriend;
    protected override void AddToParty() => Party.AddPlayer2();
    protected override ref bool HasJoined => ref Story.isLevel1SecondCharacterJoined;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (Story.isLevel1SecondCharacterWaked)
            StandUp();
        else
            Animator.Play(AsleepState);
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Trigger;

    public bool UseItem(Item item)
    {
        if (item.id != ReviveElixir || Story.isLevel1SecondCharacterWaked)
            return false;
        AudioManager2.EatConsumable(item);
        StartToWakeUp();
        return true;
    }

    void StartToWakeUp()
    {
        isWakingUp = true;
        Story.isLevel1SecondCharacterWaked = true;
        Animator.Trigger(WakeUpTrigger);
        Animator.Expect(WokenUpEvent, AnimEventWakedUp);
        AudioManager2.SecondPlayerWakeUp();
        GameEvents.Raise(new CompanionWoken(NpcType));
    }

    void AnimEventWakedUp()
    {
        isWakingUp = false;
        StandUp();
        transform.LookTowards(Game.playerObject.transform.position, 1);
    }

    protected override void OnWorldTap()
    {
        if (isWakingUp || !WorldTap.IsInRangeOrNotify(this))
            return;
        if (Story.isLevel1SecondCharacterWaked)
            Talk();
        else if (ExistingMember is { } member)
            FloatingTextManager.SayText(Texts.Get("UI/SLEEPS_TWICE", member.name), 4);
        else
            FloatingTextManager.Say("SideQuest/2_Other_1");
    }
}

/// <summary>Dravos, in the graveyard. A click wakes him, each time the level is loaded until he joins.</summary>
public class ThirdCharacterAtLevel3 : CompanionInLevel, ITapRange
{
    public float TapRange => 3.5f;

    bool isWakedUp;

    public override BaseNpc Speaker => People.Dravos;
    protected override CharacterNpcType NpcType => CharacterNpcType.SecondFriend;
    protected override void AddToParty() => Party.AddPlayer3();
    protected override ref bool HasJoined => ref Story.isThirdCharacterJoined;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Animator.Play(AsleepState);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (!isWakedUp)
        {
            Animator.Trigger(WakeUpTrigger);
            StandUp();
        }
        isWakedUp = true;
        AudioManager2.ThirdPlayerClick();
        Talk();
    }
}

/// <summary>Lyra, who watches from a slope and rolls down when the party passes.</summary>
public class FourthCharacterAtLevel2 : CompanionInLevel, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;
    const string RollTrigger = "Roll", RollFinishedEvent = "RollAnimationFinished";

    bool hasRolled;

    public bool isRolling { get; private set; }

    public override BaseNpc Speaker => People.Lyra;
    protected override CharacterNpcType NpcType => CharacterNpcType.ThirdFriend;
    protected override void AddToParty() => Party.AddPlayer4();
    protected override ref bool HasJoined => ref Story.isFourthCharacterJoined;

    /// <summary>The party watches, and can't leave the level before the dialog has started.</summary>
    public void StartToRoll()
    {
        if (HasJoined || isRolling || hasRolled)
            return;
        isRolling = true;
        Game.isLevelChangingInProgress = true;
        StartCoroutine(Roll());
    }

    IEnumerator<Wait?> Roll()
    {
        // After loading. If the party began to turn while a panel is open, the game couldn't be saved before the panel is closed.
        if (SceneLoadManager.IsScreenVisible)
            yield return Wait.Until(() => !SceneLoadManager.IsScreenVisible && GameTime.stoppedBy.Count == 0);
        Gui.CloseFullMap();   // it would cover her
        GridMovement.instance!.TurnTowards(transform.position);
        AudioManager2.FourthPlayerRoll();
        Animator.Trigger(RollTrigger);
        Animator.Expect(RollFinishedEvent, RollAnimationFinished);
    }

    void RollAnimationFinished()
    {
        (isRolling, hasRolled) = (false, true);
        Game.isLevelChangingInProgress = false;
        transform.LookTowards(Game.playerObject.transform.position, 1);
        Talk();
    }

    /// <summary>Continues a dialog that was interrupted, even after loading the game.</summary>
    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (hasRolled)
            Talk();
        else
            StartToRoll();
    }
}

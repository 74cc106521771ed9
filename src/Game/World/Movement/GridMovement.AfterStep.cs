namespace Pell2;

public partial class GridMovement
{
    const float UpwardProbeLength = 15;
    const float CellProbeRadius = 0.1f;
    const float SecretSenseRadius = 3.3f;   // from the centre of the party's cell to a wall just behind its edge
    const float FallSeconds = 0.8f;
    const float FallDepth = -10;

    readonly List<Action> actionsAfterFight = [];

    /// <summary>Runs all triggers of the new cell, in a fixed order. Each check uses the position of the party after the previous one.</summary>
    public void MoveCompleted()
    {
        MinimapManager.instance?.PlayerMovementCompleted(transform.position, scanAgain: true);
        HandleSecretNear();
        foreach (MoveCompletedTrigger trigger in TriggersHere)
            Handle(trigger);
        UseLocalTeleport();
        FallThroughFloor();
        StartDialog();
        ApplyRotateTrap();
        if (TutorialManager.IsTutorialScene())
            TutorialManager.StepCompleted(FindAbove("tutorialTrigger")?.Get<TutorialTrigger>());
    }

    /// <summary>
    /// Starts Lyra's arrival or a dialog that belongs to this place if the party hasn't seen it to its end. Called after loading, because the game may have
    /// been saved meanwhile.
    /// </summary>
    public void ContinueScene()
    {
        foreach (MoveCompletedTrigger trigger in TriggersHere)
            if (trigger.moveCompletedTriggerType == MoveCompletedTrigger.MoveCompletedTriggerType.Player4Rolling
                && World.FindFirst<FourthCharacterAtLevel2>() is { CanJoin: true })   // otherwise she would roll after each loading
                Handle(trigger);
        StartDialog();
        RunOutsideFight(GameManager.StartArrivalDialog);
    }

    MoveCompletedTrigger[] TriggersHere => FindAbove("moveCompletedTrigger")?.GetAllBelow<MoveCompletedTrigger>().ToArray() ?? [];

    GameObject? FindAbove(string tag) =>
        Runtime.Current.Space.RaycastAll(transform.position, transform.up, UpwardProbeLength).Find(hit => hit.tag == tag).collider?.gameObject;

    T? FindInCell<T>(string tag) where T : class =>
        Runtime.Current.Space.OverlapSphere(transform.position, CellProbeRadius).Find(collider => collider.gameObject.tag == tag)?.Get<T>();

    void Handle(MoveCompletedTrigger trigger)
    {
        GameManager game = GameManager.instance!;
        if (World.sceneName is "level1" or "level2" or "level3")   // shows how far new players get
            AnalyticsManager.CustomEvent($"L{World.sceneName[1..]}Funnel", ("funnelStepName", trigger.name));
        switch (trigger.moveCompletedTriggerType)
        {
            case MoveCompletedTrigger.MoveCompletedTriggerType.OpenTeleportPanel:
                game.TeleportActivated(needPopupMessage: true);   // done before the fight, so that the party can return here after a defeat
                RunOutsideFight(WorldMapManagerUi.instance!.OpenForTravelling);
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.ArcaneBoxFound:
                ArcaneBox.Find();
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.QuestGoalActivator:
                game.sideQuestManager.SetGoalToReached(trigger.sideQuestId, trigger.goalId);
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.QuestStarter:
                game.sideQuestManager.StartQuest(trigger.sideQuestId);
                game.sideQuestManager.SetGoalToReached(trigger.sideQuestId, trigger.goalId);
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.Player4Rolling:
                RunOutsideFight(() => World.FindFirst<FourthCharacterAtLevel2>()?.StartToRoll());
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.ChangeLevel:
                RunOutsideFight(() => game.LevelChangeFromPlayerMovement(trigger.levelName, trigger.startingPointName));
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.SeasonsFeatureActivator:
                TutorialManager.ShowSeasonsUnlocked();
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.MapCompletionUnlocked:
                Feature.MapCompletion.Announce();
                break;
            case MoveCompletedTrigger.MoveCompletedTriggerType.TeleportActivator:
                game.TeleportActivated(needPopupMessage: true);
                break;
        }
    }

    void UseLocalTeleport()
    {
        if (FindInCell<LocalTeleport>("localTeleport") is { destination: { } destination } teleport)
            RunOutsideFight(() =>
            {
                AudioManager2.LocalTeleportUsed(teleport.sound);
                Place(destination.transform.position, destination.transform.yaw);
            });
    }

    void FallThroughFloor()
    {
        if (FindInCell<FallDownFloor>("FallDownFloor") is { destinationTransform: { } destination, fallDownFloorData.isLidClosed: false })
            RunOutsideFight(() => Fall(destination));
    }

    void Fall(GameObject destination)
    {
        GameManager game = GameManager.instance!;
        float height = transform.position.Y;
        (IsMoving, game.isLevelChangingInProgress) = (true, true);
        transform.MoveTo(transform.position with { Y = FallDepth }, FallSeconds).With(Ease.QuadIn).Then(() =>
        {
            transform.position = transform.position with { Y = height };
            Place(destination.transform.position, destination.transform.yaw);
            game.isLevelChangingInProgress = false;
        });
    }

    /// <summary>Starts the dialog of this cell if it hasn't been heard.</summary>
    void StartDialog()
    {
        if (FindAbove("dialogTrigger")?.Get<DialogTrigger>() is { } dialogTrigger)
            RunOutsideFight(() => Begin(LookAndTalk(dialogTrigger)));
    }

    IEnumerator<Wait?> LookAndTalk(DialogTrigger dialogTrigger)
    {
        bool mustTurn = dialogTrigger.lookAt != null && !DialogsManager.triggeredDialogs.Contains(dialogTrigger.dialogId);
        int quarterTurns = mustTurn ? QuarterTurnsTo(dialogTrigger.lookAt!.transform.position) : 0;
        if (quarterTurns != 0)
            for (IEnumerator<Wait?> turn = Turn(quarterTurns); turn.MoveNext();)
                yield return turn.Current;

        // Without a delay, so that a held key can't start the next step first. A fight may have started during the turn.
        RunOutsideFight(() => DialogsManagerUi.instance!.OpenDialogPanel(dialogTrigger.dialogId));
    }

    void ApplyRotateTrap()
    {
        if (FindInCell<RotateTrap>("rotateTrap") is not { } trap)
            return;
        Place(transform.position, transform.yaw + (trap.isRandom ? GameRandom.Pick([90, -90, 180, 0]) : trap.angle));
        if (trap.alertMessage)
            FloatingTextManager.Say("Dynamic/Something strange happened...", 2);
    }

    // ---- Secrets ----

    void HandleSecretNear()
    {
        if (!IsSecretNear())
            return;
        foreach (Character member in Party.GetCharacters())
            if (GameRandom.Range(0, 100) < member.GetTalentBonus<SecretSenseT1>())
            {
                FloatingTextManager.SayText(Texts.Get("UI/SECRET_DETECTED", Text.Escape(member.name)), 3);
                return;
            }
    }

    bool IsSecretNear()
    {
        foreach (Collider collider in Runtime.Current.Space.OverlapSphere(transform.position, SecretSenseRadius))
            if (collider.Get<SecretDoor>() is { secretDoorData.isOpened: false })
                // Part of the tutorial: the player has to find it alone.
                return !(TutorialManager.IsTutorialScene() && collider.name == Lessons.FirstSecretDoor);
        return false;
    }

    // ---- Fights ----

    /// <summary>If a fight began on the same step, the action waits for its end.</summary>
    void RunOutsideFight(Action action)
    {
        if (CombatManagerUi.IsInCombat())
            actionsAfterFight.Add(action);
        else
            action();
    }

    /// <summary>Runs the waiting actions after a victory, and drops them after a defeat or retreat.</summary>
    public void FightEnded(bool isWon)
    {
        Action[] pendingActions = actionsAfterFight.ToArray();
        actionsAfterFight.Clear();
        if (isWon)
            foreach (Action action in pendingActions)
                action();
    }
}

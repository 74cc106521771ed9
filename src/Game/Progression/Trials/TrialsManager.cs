namespace Pell2;

/// <summary>
/// The board with a poster for every fight of the arena, and the level changes to the arena and back. The game is saved before, and the party always
/// returns to the same position.
/// </summary>
public partial class TrialsManager : Component
{
    public const string Arena = "levelTrials";
    const float UpdateSeconds = 0.5f, ScrollSeconds = 0.3f;

    public static TrialsManager? instance;

    public Fader panelGo;
    public Text attemptsLeftAtPopupText;
    public List<Fader> tickets = [];
    public ScrollArea posterArea;
    public Widget elementsContainerTransform;
    public Template TrialsElement;

    /// <summary>Number of the current trial, or 0.</summary>
    [NotSerialized] public int currentLevelIndex;

    double lastUpdateAt;

    static TrialsData Data => Game.dailyBossData;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);
    protected override void OnFirstFrame() => CombatManagerUi.instance!.onTrialEnded += TrialEnded;

    // ---- The board ----

    public void TrialOpen_Click() => OpenPanel();

    public void OpenPanel()
    {
        elementsContainerTransform.gameObject.RemoveChildren();
        UpdateAttemptsText();
        for (int level = 1; level <= GetLastLevelIndex(); level++)
            TrialsElement.Copy<TrialsElementUi>(elementsContainerTransform.gameObject).Init(level);
        panelGo.Appear();
        StartCoroutine(ShowNextFight());
    }

    /// <summary>Scrolls to the next fight once the layout is complete.</summary>
    IEnumerator<Wait?> ShowNextFight()
    {
        yield return Wait.EndOfFrame;
        float posterWidth = elementsContainerTransform.currentSize.X / GetLastLevelIndex();
        posterArea.offset = (Data.GetHighestLevelCompleted() + 0.5f) * posterWidth - posterArea.Get<Widget>()!.currentSize.X / 2;
    }

    public void ClosePanelClick()
    {
        AudioManager2.UiCommonClick();
        panelGo.Vanish();
    }

    public void HelpButtonClick() => Gui.ShowOverlayInfoWithBg(Texts.Get("UI/TRIALS_DESC"));

    public void ScrollPosters_Click(int screens)
    {
        AudioManager2.UiCommonClick();
        posterArea.ScrollTo(posterArea.offset + screens * posterArea.Get<Widget>()!.currentSize.X * 0.6f, ScrollSeconds);
    }

    protected override void OnFrame()
    {
        if (!panelGo.gameObject.activeSelf || GameTime.unscaledNow < lastUpdateAt + UpdateSeconds)
            return;
        lastUpdateAt = GameTime.unscaledNow;
        UpdateAttemptsText();
        foreach (TrialsElementUi poster in elementsContainerTransform.gameObject.GetAllBelow<TrialsElementUi>())
            poster.UpdateElements();
    }

    void UpdateAttemptsText()
    {
        DateTime now = GlobalGameManager.GetCurrentDateTime(isLocal: true);
        Data.ResetAttemptsIfDue(now);
        int remaining = Data.GetAttemptsLeftToday();
        attemptsLeftAtPopupText.text = remaining == 0 ? GlobalGameManager.Countdown(Data.attemptsResetAt - now)
            : $"{Texts.Get("UI/Attempts left today")}: {remaining}";
        for (int i = 0; i < tickets.Count; i++)
            tickets[i].alpha = i < tickets.Count - remaining ? 0.25f : 1;
    }

    // ---- To the arena ----

    public static bool CanStart => Data.GetAttemptsLeftToday() > 0 && !CombatManagerUi.IsInCombat();

    public void StartLevel(int level) => Game.AfterStep(() =>
    {
        if (GameManager.IsLevelChanging || !CanStart || !Data.IsUnlocked(level))
            return;   // a second click is possible while the party completes its step
        if (Game.IsAllPlayerDead())
        {
            FloatingTextManager.Say("UI/TRIAL_NOBODY_STANDS", 3);
            return;
        }
        Data.numberOfAttemptsToday++;
        currentLevelIndex = level;
        if (Game.LeaveWorldAtOnceFor(Arena, BeginFight))
            return;
        Data.numberOfAttemptsToday--;
        currentLevelIndex = 0;
    });

    void BeginFight()
    {
        panelGo.gameObject.SetActive(false);
        World.FindFirst<TrialsManagerAtScene>()!.StartCombat(currentLevelIndex);
    }

    // ---- Return from the arena ----

    void TrialEnded(bool isWon)
    {
        if (isWon)
            WinLevel();
        else if (currentLevelIndex != 0)
            LostLevel();
    }

    void WinLevel()
    {
        Data.levelsCompleted[currentLevelIndex] = Data.GetLevelCompletedAmount(currentLevelIndex) + 1;
        GameEvents.Raise(new TrialWon(currentLevelIndex));
        currentLevelIndex = 0;
        Game.ReturnToWorld(() =>
        {
            CombatManagerUi.instance!.GenerateDropAtWorld();
            OpenPanel();
        });
    }

    void LostLevel()
    {
        const int HealthAfterwards = 5;
        currentLevelIndex = 0;
        Game.ReturnToWorld(() =>
        {
            Party.ResurrectAllAfterDeath(HealthAfterwards);
            OpenPanel();
        });
    }

    /// <summary>Leaving a trial uses up all attempts of the day.</summary>
    public void RetreatButton_Click() => ConfirmDialog.Ask("UI/TRIAL_RETREAT_DESC", "UI/Retreat", () =>
    {
        if (!CombatManagerUi.instance!.IsRetreatPossible)
            return;   // the fight has ended meanwhile
        currentLevelIndex = 0;
        Data.UseUpAllAttempts();
        CombatManagerUi.instance.Retreat();
        Game.ReturnToWorld();
    });
}

/// <summary>The poster of a trial. Won trials have a stamp, locked ones show the back of the poster, and the last one is blank.</summary>
public class TrialsElementUi : Component
{
    const float MaxTurn = 2;

    public Text levelText, completedCountText, enemyNamesText;
    public GameObject unlockedContGo, lockedContGo, soonContGo, stampGo;
    public Fader opponents;
    public Button startButton;
    public Template TrialOpponent;

    int level;

    public void Init(int newLevel)
    {
        level = newLevel;
        Get<Widget>()!.turn = MathF.Sin(newLevel * 2.4f) * MaxTurn;   // irregular, like paper pinned by hand
        if (level < TrialsManager.GetLastLevelIndex())
        {
            levelText.text = Texts.Get("UI/Requires level x", level);
            enemyNamesText.text = TrialsManager.GetEnemyNamesForLevel(level);
            foreach (EnemyRace race in TrialsManager.GetRaces(level))
            {
                GameObject figure = TrialOpponent.Copy(opponents.gameObject);
                foreach (Picture picture in figure.GetAllBelow<Picture>())
                    picture.sprite = $"{picture.gameObject.name}/{GlobalGameManager.GetEnemyAvatarImageByRace(race)}";
            }
        }
        UpdateElements();
    }

    public void UpdateElements()
    {
        TrialsManager.TrialsData data = Game.dailyBossData;
        bool isUnlocked = data.IsUnlocked(level), isLast = level == TrialsManager.GetLastLevelIndex();
        int victories = data.GetLevelCompletedAmount(level);
        unlockedContGo.SetActive(isUnlocked && !isLast);
        lockedContGo.SetActive(!isUnlocked);
        soonContGo.SetActive(isUnlocked && isLast);
        opponents.alpha = isUnlocked ? 1 : 0.12f;   // shines through the paper
        levelText.Get<Fader>()!.alpha = isUnlocked ? 1 : 0.35f;
        stampGo.SetActive(victories > 0);
        completedCountText.text = Texts.Get("UI/Completed x times", victories);
        startButton.isPressable = TrialsManager.CanStart;
        startButton.isBright = level == data.GetHighestLevelCompleted() + 1;
    }

    public void StartButtonClick()
    {
        AudioManager2.UiCommonClick2();
        TrialsManager.instance!.StartLevel(level);
    }
}

namespace Pell2;

/// <summary>
/// The board with a poster for every fight of the arena, and the way there and back. The party is saved where it stands, and stands there
/// again afterwards, whatever happened.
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

    /// <summary>The trial that is being fought; 0 for none.</summary>
    [FilledByCode] public int currentLevelIndex;

    double lastUpdateAt;

    static TrialsData Data => Game.dailyBossData;

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);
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
        StartRoutine(ShowNextFight());
    }

    /// <summary>In the middle, once the posters hang.</summary>
    IEnumerator<Wait?> ShowNextFight()
    {
        yield return Wait.EndOfFrame;
        float poster = elementsContainerTransform.currentSize.X / GetLastLevelIndex();
        posterArea.offset = (Data.GetHighestLevelCompleted() + 0.5f) * poster - posterArea.Get<Widget>()!.currentSize.X / 2;
    }

    public void ClosePanelClick()
    {
        AudioManager2.UiCommonClick();
        panelGo.Vanish();
    }

    public void HelpButtonClick() => GuiManager.instance!.ShowOverlayInfoWithBg(Texts.Get("UI/TRIALS_DESC"));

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
        Data.BeginDay(now);
        int left = Data.GetAttemptsLeftToday();
        attemptsLeftAtPopupText.text = left == 0 ? GlobalGameManager.Countdown(Data.attemptsResetAt - now) : $"{Texts.Get("UI/Attempts left today")}: {left}";
        for (int i = 0; i < tickets.Count; i++)
            tickets[i].alpha = i < tickets.Count - left ? 0.25f : 1;
    }

    // ---- To the arena ----

    public static bool CanStart => Data.GetAttemptsLeftToday() > 0 && !CombatManagerUi.IsInCombat();

    public void StartLevel(int level) => Game.OnceStanding(() =>
    {
        if (GameManager.IsLevelChanging || !CanStart || !Data.IsUnlocked(level))
            return;   // a second click comes while the party is on its way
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

    // ---- And back ----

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
        Deeds.Tell(new TrialWon(currentLevelIndex));
        currentLevelIndex = 0;
        Game.ComeBack(() =>
        {
            CombatManagerUi.instance!.GenerateDropAtWorld();
            OpenPanel();
        });
    }

    void LostLevel()
    {
        const int HealthAfterwards = 5;
        currentLevelIndex = 0;
        Game.ComeBack(() =>
        {
            Party.ResurrectAllAfterDeath(HealthAfterwards);
            OpenPanel();
        });
    }

    /// <summary>Whoever walks out has no more tries until tomorrow.</summary>
    public void RetreatButton_Click() => Question.Ask("UI/TRIAL_RETREAT_DESC", "UI/Retreat", () =>
    {
        if (!CombatManagerUi.instance!.IsRetreatPossible)
            return;   // it has been decided meanwhile
        currentLevelIndex = 0;
        Data.UseUpAllAttempts();
        CombatManagerUi.instance.Retreat();
        Game.ComeBack();
    });
}

/// <summary>A poster. Won ones carry a stamp, later ones hang with their backs to us, and the last one is a blank sheet.</summary>
public class TrialsElementUi : Component
{
    const float MostTurn = 2;

    public Text levelText, completedCountText, enemyNamesText;
    public GameObject unlockedContGo, lockedContGo, soonContGo, stampGo;
    public Fader opponents;
    public Button startButton;
    public Template TrialOpponent;

    int level;

    public void Init(int number)
    {
        level = number;
        Get<Widget>()!.turn = MathF.Sin(number * 2.4f) * MostTurn;   // as hands pin things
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
        int won = data.GetLevelCompletedAmount(level);
        unlockedContGo.SetActive(isUnlocked && !isLast);
        lockedContGo.SetActive(!isUnlocked);
        soonContGo.SetActive(isUnlocked && isLast);
        opponents.alpha = isUnlocked ? 1 : 0.12f;   // they shine through
        levelText.Get<Fader>()!.alpha = isUnlocked ? 1 : 0.35f;
        stampGo.SetActive(won > 0);
        completedCountText.text = Texts.Get("UI/Completed x times", won);
        startButton.isPressable = TrialsManager.CanStart;
        startButton.isBright = level == data.GetHighestLevelCompleted() + 1;
    }

    public void StartButtonClick()
    {
        AudioManager2.UiCommonClick2();
        TrialsManager.instance!.StartLevel(level);
    }
}

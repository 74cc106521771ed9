namespace Pell2;

/// <summary>
/// The settings, in the main menu and in a game. Changes apply at once. This component exists until the program ends, but the interface of a game is
/// created anew, so all settings are applied again after each scene change.
/// </summary>
public partial class SettingsManagerUi : Component
{
    /// <summary>Preferences store the index in this list, so the order must not change. Each language is shown by its own name.</summary>
    static readonly (string name, string nativeName)[] languages =
    [
        ("English", "English"), ("Italian", "Italiano"), ("Russian", "Русский"), ("French", "Français"), ("Spanish", "Español"),
        ("Portuguese", "Português"), ("German", "Deutsch"), ("Hungarian", "Magyar"), ("Turkish", "Türkçe"), ("Ukrainian", "Українська"),
        ("Polish", "Polski"),
    ];

    /// <summary>Called before the game starts. False if there is no such language.</summary>
    public static bool ChooseLanguage(string name)
    {
        int choice = Array.FindIndex(languages, language => language.name == name);
        if (choice >= 0)
            PlayerSettings.language.value = choice;
        return choice >= 0;
    }

    /// <summary>Selects the language of the operating system at the first start.</summary>
    public static void UseSystemLanguage(string code)
    {
        if (!PlayerSettings.language.isChosen && Texts.LanguageOf(code) is { } systemLanguage && systemLanguage != Texts.Fallback)
            ChooseLanguage(systemLanguage);
    }

    const float MinDecibels = -20, DefaultDecibels = -2, SilentDecibels = -80;

    public static SettingsManagerUi? instance;

    public Fader settingsPanelGo;
    public Slider sliderMusic, sliderCombatMusic;
    public DropDown dropdownLanguage, dropdownAudio, equipmentNameTypeDropdown;
    public DropDown directionButtonsLocationDropdown, directionButtonsPaddingDropdown, directionButtonsStyleDropdown;
    public DropDown swipeFunctionsDropdown, dropdownSwipeInverted;
    public DropDown dropdownQuality, dropdownFpsTarget, dropdownFps, minimapRotationDropdown;
    public DropDown dropdownCombatSpeed, dropdownCombatLogScale, dropdownQuestTrackerScale, dropdownLootOverlayScale, discordMessagesDropdown;
    public GameObject fpsGo, announcementsRow;
    public Text uuidText;
    public InputField UnstuckCodeInput;

    readonly List<Action> effects = [];

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        dropdownLanguage.SetOptions(languages.Select(language => language.nativeName), 0);
        BindAll();
        Runtime.Current.Scenes.Loaded += _ => ApplyAll();
    }

    void BindAll()
    {
        Bind(dropdownLanguage, PlayerSettings.language, choice =>
        {
            Texts.language = languages[choice].name;
            uuidText.text = Texts.Get("UI/DEVICE_X", Device.Id[..5]);
        });
        Bind(dropdownAudio, PlayerSettings.sound, choice => Audio.SetVolume(Audio.Master, choice == 0 ? 0 : SilentDecibels));
        Bind(sliderMusic, "AmbientVolume", AudioManager2.ambientAudioSource);
        Bind(sliderCombatMusic, "CombatMusicVolume", AudioManager2.combatMusicAudioSource);

        Bind(equipmentNameTypeDropdown, PlayerSettings.equipmentNameType);
        dropdownLanguage.Changed += _ => equipmentNameTypeDropdown.value = PlayerSettings.equipmentNameType.value;

        Bind(directionButtonsLocationDropdown, PlayerSettings.directionButtonsLocation, ChangeDirectionButtonsLocation);
        Bind(directionButtonsPaddingDropdown, PlayerSettings.directionButtonsPadding, ChangeDirectionButtonsPadding);
        Bind(directionButtonsStyleDropdown, PlayerSettings.directionButtonsStyle, ChangeDirectionButtonsStyle);
        Bind(swipeFunctionsDropdown, PlayerSettings.isSwipeFunctionsTurnedOn);
        Bind(dropdownSwipeInverted, PlayerSettings.isSwipeInverted);

        Bind(dropdownQuality, PlayerSettings.quality, choice => Screen.viewScale = (choice + 2) / 4f);
        Bind(dropdownFpsTarget, PlayerSettings.frameRateLimit, choice => Screen.framesPerSecond = choice == 0 ? 60 : 30);
        Bind(dropdownFps, PlayerSettings.frameRateDisplay, choice => fpsGo.SetActive(choice == 0));
        Bind(minimapRotationDropdown, PlayerSettings.isMinimapRotationTurnedOn);

        Bind(dropdownCombatSpeed, PlayerSettings.combatSpeed, _ => CombatManagerUi.instance?.CombatSpeedChanged());
        Bind(dropdownCombatLogScale, PlayerSettings.combatLogScale, choice => CombatManagerUi.instance?.ChangeCombatLogScale(choice));
        Bind(dropdownQuestTrackerScale, PlayerSettings.questTrackerScale, choice => SideQuestManagerUi.instance?.ChangeQuestTrackerScale(choice));
        Bind(dropdownLootOverlayScale, PlayerSettings.lootOverlayScale, ChangeLootOverlayScale);
        Bind(discordMessagesDropdown, PlayerSettings.discordMessages);
        announcementsRow.SetActive(OnlineSettings.Current.webhookUrl != "");
    }

    void Bind(DropDown dropDown, Setting setting, Action<int>? effect = null)
    {
        dropDown.value = setting.value;
        if (effect != null)
            effects.Add(() => effect(dropDown.value));
        dropDown.Changed += choice =>
        {
            if (choice != setting.value)   // equal if the drop-down only shows a default that depends on another setting: don't store it
                setting.value = choice;
            effect?.Invoke(choice);
        };
    }

    void Bind(Slider slider, string group, AudioSource source)
    {
        (slider.min, slider.max) = (MinDecibels, 0);
        slider.value = Preferences.Float(group, DefaultDecibels);
        effects.Add(Apply);
        slider.Changed += volume =>
        {
            Preferences.Set(group, volume);
            Apply();
        };

        void Apply()
        {
            Audio.SetVolume(group, slider.value);
            source.isMuted = slider.value <= MinDecibels;
        }
    }

    void ApplyAll()
    {
        foreach (Action effect in effects)
            effect();
        if (TutorialManager.IsTutorialScene())
            ChangeDirectionButtonsLocation(0);   // on the right, the texts of hints would cover them
    }

    // ---- The panel ----

    public void OpenSettingsPanel_Click()
    {
        AudioManager2.UiCommonClick();
        settingsPanelGo.Appear(0.2f);
    }

    public void CloseSettingsPanel_Click()
    {
        AudioManager2.UiCommonClick();
        settingsPanelGo.Vanish();
    }

    // ---- The diary ----

    public Fader diaryPopupGo;
    public Toggle diaryToggle;

    public void DiaryOpen_Click()
    {
        AudioManager2.UiCommonClick();
        diaryToggle.isOn = AnalyticsManager.IsOn;
        diaryPopupGo.Appear();
    }

    public void DiaryRead_Click()
    {
        if (DataFolder.Current.Exists(AnalyticsManager.FileName))
            StartCoroutine(Outbox.OpenFolderOf(DataFolder.Current.PathOf(AnalyticsManager.FileName)));
    }

    public void DiaryClose_Click()
    {
        AudioManager2.UiCommonClick();
        AnalyticsManager.IsOn = diaryToggle.isOn;
        diaryPopupGo.Vanish();
    }

    // ---- Reports ----

    public Fader reportPopupGo;

    public void ReportOpen_Click()
    {
        AudioManager2.UiCommonClick();
        reportPopupGo.Appear();
    }

    public void ReportPack_Click() => LeaveReport(Outbox.ReportProblem);
    public void ReportSaves_Click() => LeaveReport(Outbox.ShareSaves);
    public void ReportClose_Click() => LeaveReport(() => { });

    void LeaveReport(Action pack)
    {
        AudioManager2.UiCommonClick();
        reportPopupGo.Vanish();
        pack();
    }

    public Fader noticeGo;
    public Text noticeText;

    /// <summary>Shows a message above everything else, in the main menu and in a game.</summary>
    public void ShowNotice(string text)
    {
        noticeText.text = text;
        noticeGo.Appear();
    }

    public void NoticeClose_Click()
    {
        AudioManager2.UiCommonClick();
        noticeGo.Vanish();
    }

    public void Unstuck_Click()
    {
        AudioManager2.UiCommonClick();
        SupportCodes.Use(UnstuckCodeInput.text);
    }
}

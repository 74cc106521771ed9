namespace Pell2;

// Profiles, each with its own saved game.
public partial class MainMenuManagerUi
{
    public Fader selectProfilePanelGo;
    public List<ProfileRow> profileRows = [];

    /// <summary>"Efyne, level 3, The Chapel", or in a harder world "Efyne, level 16, Elite world 1, The Chapel".</summary>
    static string Describe(SaveFile? save)
    {
        if (save == null)
            return "";
        int tier = save.currentEliteModeLevel;
        string levelName = Texts.Get("Level/" + SaveChecks.ExistingScene(save.GetWorldData(tier).currentLevelName));
        return Texts.Get("UI/HERO_LEVEL_PLACE", Text.Escape(save.player1Data!.name ?? ""), save.player1Data.level,
            tier == 0 ? levelName : $"{EliteModeManagerUi.GetName(tier)}, {levelName}");
    }

    public void OpenSelectProfilePanel()
    {
        AudioManager2.UiCommonClick();
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();
        for (int profile = 1; profile <= profileRows.Count; profile++)
        {
            SaveFile? save = SaveManager.Preview(profile);
            DateTime? lastPlayed = SaveManager.GetLastPlayed(profile);
            string hero = save != null ? Describe(save) : Texts.Get(SaveManager.IsDamaged(profile) ? "UI/A damaged save" : "UI/Room for a hero");
            profileRows[profile - 1].Show(profile, profile == profiles.selectedProfileNumber, save?.player1Data!.avatarImage ?? "", hero, lastPlayed);
        }
        selectProfilePanelGo.Appear();
    }

    public void CloseSelectProfilePanel()
    {
        AudioManager2.UiCommonClick();
        selectProfilePanelGo.Vanish();
    }

    public void SelectProfile(int profileNumber)
    {
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();
        profiles.selectedProfileNumber = profileNumber;
        SaveManager.SetSaveProfiles(profiles);
        UpdateMainButtons();
        CloseSelectProfilePanel();
    }
}

/// <summary>Row of a profile: its hero, and when it was last played.</summary>
public class ProfileRow : Component
{
    public Picture avatarImage;
    public Text profileText, heroText, lastPlayedText;

    public void Show(int profile, bool isSelected, string avatar, string hero, DateTime? lastPlayed)
    {
        Get<Button>()!.isChosen = isSelected;
        (avatarImage.sprite, avatarImage.tint) =
            avatar == "" ? ("Signs/emptyHat", Colour.White.WithAlpha(0.3f)) : ("Portraits/" + avatar, Colour.White);
        profileText.text = Texts.Get("UI/PROFILE_X", profile);
        heroText.text = hero;
        lastPlayedText.text = $"{Texts.Get("UI/Last Played")}: {(lastPlayed is { } date ? Texts.DayAndTime(date) : Texts.Get("UI/Never"))}";
    }
}

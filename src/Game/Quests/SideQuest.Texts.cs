using static Pell2.SideQuest.SideQuestCategory;

namespace Pell2;

// Texts of a quest for the quest book and the tracker.
public partial class SideQuest
{
    public string GetLocalizedName() =>
        Texts.Get($"SideQuest/{id}_Name") + (isRepeatable ? $" ({Texts.Get("UI/Repeatable")})" : "");

    public string GetLocalizedDescription() => Texts.Get($"SideQuest/{id}_Desc");
    public string GetLocalizedGiverName() => Texts.Get($"NpcTalk/{giverNpc}");

    public string GetLocalizedGiverLocation() => category switch
    {
        FirstForest => Texts.Get("Level/level2"),
        Level9      => Texts.Get("Level/level9"),
        Level6      => Texts.Get("Level/level6"),
        Cirrane     => Texts.Get("Level/levelCirrane"),
        _           => "n/a",
    };

    /// <summary>Hours, minutes and seconds until it can be accepted again.</summary>
    public string GetNextAcceptableTime() => GlobalGameManager.Countdown(TimeUntilRepeat);
}

namespace Pell2;

/// <summary>List of profiles and the selected one. The file format has a fourth profile, which the game doesn't offer.</summary>
public class SaveFileProfiles
{
    public int fileVersion = 1;
    public int selectedProfileNumber = 1;
    public bool isProfile1Exists = true, isProfile2Exists, isProfile3Exists, isProfile4Exists;
    public DateTime profile1LastPlayedDateTime, profile2LastPlayedDateTime, profile3LastPlayedDateTime, profile4LastPlayedDateTime;
    public bool isRated;
    public DateTime lastRateAskedAt;
    public int rateAskedCount;

    public DateTime GetLastPlayed(int profile) => profile switch
    {
        1 => profile1LastPlayedDateTime,
        2 => profile2LastPlayedDateTime,
        3 => profile3LastPlayedDateTime,
        _ => profile4LastPlayedDateTime,
    };

    public void UpdateSelectedProfileData() => MarkPlayed(selectedProfileNumber, Clock.LocalNow);

    public void MarkPlayed(int profile, DateTime when)
    {
        switch (profile)
        {
            case 1: (isProfile1Exists, profile1LastPlayedDateTime) = (true, when); break;
            case 2: (isProfile2Exists, profile2LastPlayedDateTime) = (true, when); break;
            case 3: (isProfile3Exists, profile3LastPlayedDateTime) = (true, when); break;
            case 4: (isProfile4Exists, profile4LastPlayedDateTime) = (true, when); break;
        }
    }
}

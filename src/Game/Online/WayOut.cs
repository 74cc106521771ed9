namespace Pell2;

/// <summary>A button that leads out of the game. As long as the settings have no address for it, it isn't there.</summary>
public class WayOut : Component
{
    public enum Place { Chat, SocialPage, PrivacyPolicy, TermsOfUse, TellAFriend }

    public Place place;

    /// <summary>What the diary says when somebody takes it, if anything.</summary>
    public string diaryEvent = "";

    string Address => place switch
    {
        Place.Chat          => OnlineSettings.Current.Chat,
        Place.SocialPage    => OnlineSettings.Current.socialPage,
        Place.PrivacyPolicy => OnlineSettings.Current.privacyPolicy,
        Place.TermsOfUse    => OnlineSettings.Current.termsOfUse,
        _                   => OnlineSettings.Current.game,
    };

    protected override void OnCreated() => gameObject.SetActive(Address != "");

    public void Leave_Click()
    {
        AudioManager2.UiCommonClick();
        if (diaryEvent != "")
            AnalyticsManager.CustomEvent(diaryEvent);
        if (place != Place.TellAFriend)
            Device.OpenLink(Address);
        else if (Device.ShareText($"{Texts.Get("UI/ShareSubject")} {Address}"))
            SettingsManagerUi.instance!.ShowNotice(Texts.Get("UI/SHARE_COPIED"));
    }
}

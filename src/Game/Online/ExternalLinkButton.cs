namespace Pell2;

/// <summary>A button that opens or shares a web address. Hidden if <see cref="OnlineSettings"/> has no address for it.</summary>
public class ExternalLinkButton : Component
{
    public enum Place { Chat, SocialPage, PrivacyPolicy, TermsOfUse, TellAFriend }

    public Place place;

    /// <summary>Name of the event for the diary, if the click should be logged.</summary>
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

using Pell2.StatusEffect;

namespace Pell2;

// What the screen tells about the party.
public partial class GuiManager
{
    const string NameColour = "FF7F37";

    public GameObject statusEffectInfoPopupGo;
    public Picture statusEffectInfoPopupImage;
    public Text statusEffectInfoPopupNameText, statusEffectInfoPopupDescText;

    protected override void OnFirstFrame()
    {
        if (GameManager.instance is not { } game)
            return;
        game.playerManager.onJoined += member => ShowJoinedPopup(member.name);
        game.playerManager.onLevelReached += (member, level) => ShowPlayerReachedLevelPopup(member.name, level);
    }

    public void ShowJoinedPopup(string name)
    {
        AudioManager2.JoinedParty();
        ShowNews(Texts.Fill(Texts.Get("UI/X_JOINED_PARTY"), Coloured(name)));
    }

    public void ShowPlayerReachedLevelPopup(string name, int level) =>
        ShowNews(Texts.Fill(Texts.Get("UI/PLAYER_REACHED_LEVEL"), Coloured(name), level));

    static string Coloured(string name) => $"<color=#{NameColour}>{Text.Escape(name)}</color>";

    public void ShowStatusEffectInfoPopup(BaseStatusEffect effect)
    {
        statusEffectInfoPopupImage.sprite = effect.GetIconSprite();
        statusEffectInfoPopupNameText.text = effect.GetStatusEffectName();
        statusEffectInfoPopupDescText.text = effect.GetDescription();
        statusEffectInfoPopupGo.SetActive(true);
    }

    public void HideStatusEffectInfoPopup() => statusEffectInfoPopupGo.SetActive(false);
}

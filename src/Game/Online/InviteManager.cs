namespace Pell2;

/// <summary>
/// The board for inviting friends. A friend who reaches level 10 can answer the invitation, and both get gems. Codes are copied and pasted.
/// </summary>
public class InviteManager : Component
{
    const int LevelNeededForReward = 10, MaxRecruitableFriends = 5, GemsForSendingRecruitCode = 30;
    const float Height = 600, HeightIfInvited = 876;
    const string HowToGetGift = "Dynamic/Reach level 10 and share the recruit code with the friend who invited you to get 30 gems.";

    public static InviteManager? instance;

    public Fader invitePanelGo;
    public Widget inviteFrame;
    public InputField ownCodeField, friendsCodeField, recruitCodeField;
    public Text recruitedFriendsText, levelNeededText;
    public List<FriendOnBoard> friendMarks = [];
    public Button claimRecruitRewardButton, claimGiftButton, copyRecruitCodeButton;
    public GameObject invitedContGo, recruitCodeRow, giftTakenGo;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    static int Level => Party.player1.level;

    /// <summary>Gems for each recruited friend, in order.</summary>
    static int[] Rewards => OnlineServicesManager.instance.invitePlayerGemAmount switch
    {
        0 or 1 => [60, 70, 80, 90, 100],
        2      => [600, 700, 800, 900, 1000],
        3      => [1000, 1500, 2000, 2500, 3000],
        _      => [0, 0, 0, 0, 0],
    };

    // ---- The panel ----

    public void OpenInvitePanel()
    {
        AudioManager2.UiCommonClick();
        UpdateElements();
        invitePanelGo.Appear();
    }

    public void CloseInvitePanel()
    {
        AudioManager2.UiCommonClick();
        invitePanelGo.Vanish();
    }

    void UpdateElements()
    {
        ownCodeField.text = InviteCodes.Invite(InviteCodes.OwnId);
        bool[] paidRewards = [.. Game.recruitedPlayersDataV2.Values];
        recruitedFriendsText.text = $"{Texts.Get("Dynamic/Friends Recruited")} {paidRewards.Length}/{MaxRecruitableFriends}";
        for (int i = 0; i < MaxRecruitableFriends; i++)
            friendMarks[i].Show(Rewards[i], isRecruited: i < paidRewards.Length, isPaid: i < paidRewards.Length && paidRewards[i]);
        claimRecruitRewardButton.isPressable = paidRewards.Contains(false);

        bool isInvited = Game.invitedById != "";
        invitedContGo.SetActive(isInvited);
        inviteFrame.size = inviteFrame.size with { Y = isInvited ? HeightIfInvited : Height };
        if (!isInvited)
            return;
        bool isLevelReached = Level >= LevelNeededForReward;
        recruitCodeRow.SetActive(isLevelReached);
        levelNeededText.gameObject.SetActive(!isLevelReached);
        if (isLevelReached && InviteCodes.Read(Game.invitedById) is { } invitation)
            recruitCodeField.text = InviteCodes.GenerateRecruitCode(from: InviteCodes.OwnId, to: invitation.from);
        claimGiftButton.gameObject.SetActive(!Game.isRecruitGiftTaken);
        claimGiftButton.isPressable = Game.isRecruitCodeShared;
        claimGiftButton.Get<Widget>()!.tooltip = Game.isRecruitCodeShared ? "" : HowToGetGift;
        giftTakenGo.SetActive(Game.isRecruitGiftTaken);
    }

    static void ShowMessage(string term, string code = "") =>
        Gui.ShowOverlayInfoWithBg(Texts.Get("Dynamic/" + term) + Text.Escape(code));

    // ---- Codes ----

    public void CopyOwnCode_Click() => Copy(ownCodeField);

    public void ShareRecruitCodeButtonPress()
    {
        AnalyticsManager.CustomEvent("InvitePanelShareRecruitCode");
        Game.isRecruitCodeShared = true;
        Copy(recruitCodeField);
    }

    void Copy(InputField code)
    {
        AudioManager2.UiCommonClick();
        UpdateElements();   // the player may have typed into the field
        if (Device.ShareText(code.text))
            FloatingTextManager.Say("UI/INVITE_COPIED", 2);
    }

    public void EnterCode_Click()
    {
        AudioManager2.UiCommonClick();
        string code = friendsCodeField.text.Trim();
        if (code == "")
            return;
        friendsCodeField.text = "";
        AcceptCode(code);
        UpdateElements();
    }

    /// <summary>The numbers and codes in error messages help support to find the cause.</summary>
    void AcceptCode(string code)
    {
        if (InviteCodes.Read(code) is not { } invitation)
            ShowMessage("InviteInvalidCode", $" (001:{code})");
        else if (invitation.to != "")
            HandleRecruitCode(code, invitation.from, invitation.to);
        else if (Game.invitedById != "")
            ShowMessage("InviteAlreadyAccepted");
        else if (invitation.from == InviteCodes.OwnId)
            ShowMessage("InviteCantInviteYourself");
        else
        {
            Game.invitedById = code;
            Gui.ShowOverlayInfoWithBg(Texts.Get("Dynamic/InviteAccepted") + " " + Texts.Get(HowToGetGift));
            AnalyticsManager.CustomEvent("InvitePanelInviteCodeUsed");
            AnalyticsManager.CustomEvent("InvitePanelInviteCodeUsedV2", ("times", Game.recruitedPlayersDataV2.Count));
        }
    }

    static void HandleRecruitCode(string enteredCode, string from, string to)
    {
        // Created again, so that the same code with a space in it doesn't count as another friend.
        string code = InviteCodes.GenerateRecruitCode(from, to);
        if (from == InviteCodes.OwnId || to != InviteCodes.OwnId)
            ShowMessage("InviteInvalidCode", $" (003:{enteredCode})");
        else if (Game.recruitedPlayersDataV2.ContainsKey(code))
            ShowMessage("InviteCodeAlreadyAccepted", $" ({code})");
        else if (Game.recruitedPlayersDataV2.Count >= MaxRecruitableFriends)
            ShowMessage("InviteMaximumRecruitReached", $" ({code})");
        else
        {
            Game.recruitedPlayersDataV2.Add(code, false);
            AnalyticsManager.CustomEvent("InvitePanelRecruitCodeUsed");
            AnalyticsManager.CustomEvent("InvitePanelRecruitCodeUsedTimes", ("times", Game.recruitedPlayersDataV2.Count));
            ShowMessage("RecruitCodeReceived");
        }
    }

    // ---- Rewards ----

    public void ClaimRewardAfterRecruitCodeArrivedButtonPress()
    {
        AnalyticsManager.CustomEvent("InvitePanelRecruitCodeRewardClaimed");
        if (Game.recruitedPlayersDataV2.FirstOrDefault(friend => !friend.Value).Key is not { } friend)
            return;
        Game.recruitedPlayersDataV2[friend] = true;
        GiveGems(Rewards[Game.recruitedPlayersDataV2.Count - 1]);
    }

    public void ClaimRewardAfterLevelReachedButtonPress()
    {
        if (Game.isRecruitGiftTaken)
            return;
        Game.isRecruitGiftTaken = true;
        GiveGems(GemsForSendingRecruitCode);
    }

    /// <summary>Saves at once, so that no reward is paid twice.</summary>
    void GiveGems(int gems)
    {
        Game.AddGems(gems, overlayMessage: false);
        SaveManager.SavePell2();
        Gui.ShowOverlayInfoWithBg(Texts.Get("Dynamic/You got x gems.", gems));
        UpdateElements();
    }
}

/// <summary>A place on the board for one friend, with its reward.</summary>
public class FriendOnBoard : Component
{
    public Text gemsText;
    public Picture friendImage;
    public GameObject paidGo;

    public void Show(int gems, bool isRecruited, bool isPaid)
    {
        gemsText.text = Texts.Amount(gems);
        friendImage.tint = Colour.White.WithAlpha(isRecruited ? 1 : 0.2f);
        paidGo.SetActive(isPaid);
    }
}

/// <summary>A notice board in the world that opens the board for friends.</summary>
public class InviteBoardWorldClick : Component
{
    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            InviteManager.instance!.OpenInvitePanel();
    }
}

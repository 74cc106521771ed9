namespace Game.Tests;

public class InviteTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    [SetUp]
    public void OpenTheBoard()
    {
        emptyFolder = new();
        Begin();
    }

    void Begin()
    {
        game = TestGame.InCorridor("");
        InviteManager.instance!.OpenInvitePanel();
        game.Settle();
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    static GameManager Game => GameManager.instance!;

    void EnterCode(string code)
    {
        InviteManager.instance!.friendsCodeField.text = code;
        game.Tap("Enter");
        game.Settle();
        Gui.CloseOverlayInfoWithBgClick();
        game.Settle();
    }

    [Test]
    public void CodesHaveTheirExactLength()
    {
        Assert.That(InviteCodes.Invite("ABCDE"), Has.Length.EqualTo(60));
        Assert.That(InviteCodes.GenerateRecruitCode("ABCDE", "FGHIJ"), Has.Length.EqualTo(88));
        Assert.That(InviteCodes.Read(InviteCodes.GenerateRecruitCode("ABCDE", "FGHIJ")), Is.EqualTo(("ABCDE", "FGHIJ")));
    }

    [Test]
    public void EnterSendsTheTypedCode()
    {
        game.Tap("friendsCodeField");
        game.Type(InviteCodes.Invite("ABCDE"));
        game.Key("Enter");
        Assert.That(Game.invitedById, Is.Not.Empty);
    }

    [Test]
    public void AnswerOfAFriendIsRewardedOnce()
    {
        string answer = InviteCodes.GenerateRecruitCode("ABCDE", InviteCodes.OwnId);
        EnterCode(answer);
        EnterCode(answer);
        EnterCode(answer.Insert(8, " "));
        Assert.That(Game.recruitedPlayersDataV2, Has.Count.EqualTo(1));
        game.Tap("claimRecruitRewardButton");
        InviteManager.instance!.ClaimRewardAfterRecruitCodeArrivedButtonPress();
        Assert.That(Game.gemAmount, Is.EqualTo(60));
    }

    [Test]
    public void InvitedPlayerCanAnswerAtLevelTenAndGetsAGift()
    {
        string invitation = InviteCodes.Invite("ABCDE");
        EnterCode(InviteCodes.Invite(InviteCodes.OwnId));
        Assert.That(Game.invitedById, Is.Empty, "A player's own invitation must be refused.");
        EnterCode(invitation);
        Assert.That(Game.invitedById, Is.EqualTo(invitation));
        Assert.That(InviteManager.instance!.claimGiftButton.isPressable, Is.False);

        Party.player1.level = 10;
        InviteManager.instance.OpenInvitePanel();
        game.Settle();
        game.Tap("copyRecruitCodeButton");
        Assert.That(InviteCodes.Read(Device.Clipboard), Is.EqualTo((InviteCodes.OwnId, "ABCDE")));
        game.Tap("claimGiftButton");
        Assert.That(Game.gemAmount, Is.EqualTo(30));
    }

    [Test]
    public void InvalidCodesAndCodesForOthersAreIgnored()
    {
        foreach (string code in new[] { "geese", "<b>geese", InviteCodes.Invite("ABCDE")[..^4], InviteCodes.GenerateRecruitCode("ABCDE", "FGHIJ") })
            EnterCode(code);
        Assert.That(Game.invitedById + Game.recruitedPlayersDataV2.Count, Is.EqualTo("0"));
    }

    /// <summary>Each computer has its own data folder, and with it its own id.</summary>
    [Test]
    public void TwoComputersExchangeCodes()
    {
        game.Tap("ownCodeField");
        game.Type("typo");
        game.Tap("Copy");
        string invitation = Device.Clipboard;

        using (new EmptyDataFolder())
        {
            Begin();
            EnterCode(invitation);
            Party.player1.level = 10;
            InviteManager.instance!.OpenInvitePanel();
            game.Settle();
            game.Tap("copyRecruitCodeButton");
        }

        Begin();
        EnterCode(Device.Clipboard);
        game.Tap("claimRecruitRewardButton");
        Assert.That(Game.gemAmount, Is.EqualTo(60));
    }
}

namespace Pell2;

/// <summary>Leaderboards of this computer: the best three on a podium, and the victory medal.</summary>
public class BoardsPanel : Component
{
    static readonly string[] titles = ["UI/BOARD_ENEMIES", "UI/BOARD_TRIAL", "UI/BOARD_GEAR", "UI/BOARD_DAMAGE", "UI/BOARD_SEASONS"];

    public Fader boardsPanelGo;
    public RadioGroup boardTabs;
    public Text boardTitleText, boardAloneText, victoryText;
    public Picture victoryImage;
    public List<PodiumStep> podiumSteps = [];

    public void OpenBoards_Click()
    {
        AudioManager2.UiCommonClick();
        (victoryImage.tint, victoryText.term) = Boards.IsVictorious
            ? (Colour.White, "UI/BOARD_VICTORY_WON") : (Colour.White.WithAlpha(0.2f), "UI/BOARD_VICTORY_TO_COME");
        boardTabs.Choose(boardTabs.gameObject.Children[0].Get<Button>()!);
        ShowBoard(0);
        boardsPanelGo.Appear();
    }

    public void CloseBoards_Click()
    {
        AudioManager2.UiCommonClick();
        boardsPanelGo.Vanish();
    }

    public void ShowBoard(int board)
    {
        List<BoardScore> scores = Boards.Read(board);
        boardTitleText.term = titles[board];
        for (int step = 0; step < podiumSteps.Count; step++)
            podiumSteps[step].Show(scores.ElementAtOrDefault(step));
        boardAloneText.term = scores.Count switch { 0 => "UI/BOARD_EMPTY", 1 => "UI/BOARD_ALONE", _ => "" };
    }
}

/// <summary>One step of the podium, which may be empty.</summary>
public class PodiumStep : Component
{
    public Picture heroImage;
    public Text valueText, nameText;

    public void Show(BoardScore? score)
    {
        (heroImage.sprite, heroImage.tint) = score == null ? ("Figures/m_5", new Colour(0, 0, 0, 0.35f)) : ("Figures/" + score.Avatar, Colour.White);
        valueText.text = score == null ? "" : Texts.Amount(score.Value);
        nameText.text = Text.Escape(score?.Hero ?? "");
    }
}

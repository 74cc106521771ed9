namespace Pell2;

/// <summary>Scrollable panel for long texts.</summary>
public class ReadingPanel : Component
{
    static ReadingPanel? instance;

    public Fader readingPanelGo;
    public TitleBar readingPanelTitle;
    public ScrollArea readingPanelScrollArea;
    public Text readingPanelText;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public static void Show(string titleTerm, string text)
    {
        ReadingPanel panel = instance!;
        panel.readingPanelTitle.title = Texts.Get(titleTerm);
        panel.readingPanelText.text = text;
        panel.readingPanelScrollArea.position = 0;
        panel.readingPanelGo.Appear();
    }

    public void ReadingPanelClose_Click()
    {
        AudioManager2.UiCommonClick2();
        readingPanelGo.Vanish();
    }
}

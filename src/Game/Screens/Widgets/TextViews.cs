namespace Pell2;

static class TextViews
{
    /// <summary>Shows a text, or hides its widget if the text is empty, so that it leaves no gap.</summary>
    public static void ShowIfAny(this Text text, string content)
    {
        text.text = content.TrimEnd();
        text.gameObject.SetActive(text.text != "");
    }
}

namespace Pell2;

/// <summary>The last step for every new hero: name, sex and portrait.</summary>
public class HeroLooks : Component
{
    /// <summary>Portraits of companions who join later.</summary>
    static readonly string[] taken = ["m_31", "m_35", "f_3"];

    /// <summary>Available portraits by sex: 0 is male.</summary>
    static readonly string[][] avatars = [AvatarsOf("m_"), AvatarsOf("f_")];

    public InputField nameInput;
    public Text namelessText;
    public Picture portraitImage, figureImage;
    public Button maleButton, femaleButton;

    /// <summary>The selected portrait for each sex, so that switching back restores it.</summary>
    readonly string[] faces = [avatars[0][0], avatars[1][0]];

    string inHand = "";

    public int sex { get; private set; }
    public string avatarImage => faces[sex];

    /// <summary>The entered name, or a default name that the empty field shows.</summary>
    public string heroName => nameInput.text.Trim() is { Length: > 0 } name ? name : Texts.Get("UI/NAMELESS_HERO");

    static string[] AvatarsOf(string prefix) => [.. Pictures.Names("Portraits").Where(name => name.StartsWith(prefix) && !taken.Contains(name))];

    protected override void OnCreated()
    {
        ShowFace();
        nameInput.Changed += ShowNameless;
        ShowNameless(nameInput.text);   // premade heroes have set a name by now
    }

    void ShowNameless(string name) => namelessText.isHidden = name != "";

    public void Show(string name, int newSex, string avatar, string weapon)
    {
        nameInput.text = name;
        (sex, inHand) = (newSex, weapon);
        (faces[0], faces[1]) = (avatars[0][0], avatars[1][0]);   // resets the portraits selected for the previous hero
        faces[sex] = avatar;
        ShowFace();
    }

    void ShowFace()
    {
        (portraitImage.sprite, figureImage.sprite) = ("Portraits/" + avatarImage, $"Figures/{avatarImage} {inHand}".TrimEnd());
        (maleButton.isChosen, femaleButton.isChosen) = (sex == 0, sex != 0);
    }

    public void ChangeAvatarSex(int newSex)
    {
        AudioManager2.UiCommonClick();
        sex = newSex;
        ShowFace();
    }

    public void ChangeAvatarLeft() => Turn(-1);
    public void ChangeAvatarRight() => Turn(1);

    void Turn(int way)
    {
        AudioManager2.UiCommonClick();
        string[] choice = avatars[sex];
        faces[sex] = choice[(Array.IndexOf(choice, avatarImage) + way + choice.Length) % choice.Length];
        ShowFace();
    }
}

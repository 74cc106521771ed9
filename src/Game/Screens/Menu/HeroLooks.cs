namespace Pell2;

/// <summary>The last step for every new hero: name, sex and portrait.</summary>
public class HeroLooks : Component
{
    /// <summary>Portraits of companions who join later.</summary>
    static readonly string[] reservedAvatars = ["m_31", "m_35", "f_3"];

    /// <summary>Available portraits by sex: 0 is male.</summary>
    static readonly string[][] avatars = [GetAvatars("m_"), GetAvatars("f_")];

    public InputField nameInput;
    public Text namelessText;
    public Picture portraitImage, figureImage;
    public Button maleButton, femaleButton;

    /// <summary>The selected portrait for each sex, so that switching back restores it.</summary>
    readonly string[] selectedAvatars = [avatars[0][0], avatars[1][0]];

    string weaponName = "";

    public int sex { get; private set; }
    public string avatarImage => selectedAvatars[sex];

    /// <summary>The entered name, or a default name that the empty field shows.</summary>
    public string heroName => nameInput.text.Trim() is { Length: > 0 } name ? name : Texts.Get("UI/NAMELESS_HERO");

    static string[] GetAvatars(string prefix) =>
        [.. Pictures.Names("Portraits").Where(name => name.StartsWith(prefix) && !reservedAvatars.Contains(name))];

    protected override void OnCreated()
    {
        UpdatePictures();
        nameInput.Changed += ShowNameless;
        ShowNameless(nameInput.text);   // premade heroes have set a name by now
    }

    protected override void OnEnabled()
    {
        nameInput.FocusProposal();
        PrepareNextPictures();
    }

    void ShowNameless(string name) => namelessText.isHidden = name != "";

    public void Show(string name, int newSex, string avatar, string weapon)
    {
        nameInput.text = name;
        (sex, weaponName) = (newSex, weapon);
        (selectedAvatars[0], selectedAvatars[1]) = (avatars[0][0], avatars[1][0]);   // resets the portraits selected for the previous hero
        selectedAvatars[sex] = avatar;
        UpdatePictures();
    }

    string FigureOf(string avatar) => $"Figures/{avatar} {weaponName}".TrimEnd();

    /// <summary>Draws the pictures that the next click can show, or they would be missing for a moment.</summary>
    void PrepareNextPictures()
    {
        foreach (string avatar in (string[])[Neighbour(1), selectedAvatars[1 - sex], Neighbour(-1)])
            Pictures.Prepare(["Portraits/" + avatar, FigureOf(avatar)]);
    }

    void UpdatePictures()
    {
        (portraitImage.sprite, figureImage.sprite) = ("Portraits/" + avatarImage, FigureOf(avatarImage));
        (maleButton.isChosen, femaleButton.isChosen) = (sex == 0, sex != 0);
    }

    public void ChangeAvatarSex(int newSex)
    {
        AudioManager2.UiCommonClick();
        sex = newSex;
        UpdatePictures();
        PrepareNextPictures();
    }

    public void ChangeAvatarLeft() => Turn(-1);
    public void ChangeAvatarRight() => Turn(1);

    void Turn(int step)
    {
        AudioManager2.UiCommonClick();
        selectedAvatars[sex] = Neighbour(step);
        UpdatePictures();
        PrepareNextPictures();
    }

    string Neighbour(int step)
    {
        string[] choices = avatars[sex];
        return choices[(Array.IndexOf(choices, avatarImage) + step + choices.Length) % choices.Length];
    }
}

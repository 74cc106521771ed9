namespace Pell2;

/// <summary>Something that can be learned: a tap takes it, the next one gives it back.</summary>
public abstract class ChoiceRow : Component
{
    public Text nameText, descText;
    public Picture selectedGo;

    /// <summary>One choice can open or close others.</summary>
    [FilledByCode] public Action whenChosen = () => { };

    protected abstract bool isChosen { get; }
    protected abstract bool isPossible { get; }
    protected abstract void Choose();
    protected abstract void Drop();

    public virtual void UpdateUi()
    {
        selectedGo.isHidden = !isChosen;
        (Get<Button>()!.isChosen, Get<Button>()!.isPressable) = (isChosen, isPossible);
    }

    public void Toggle_Click()
    {
        if (!isPossible)
            return;
        AudioManager2.UiCommonClick();
        if (isChosen)
            Drop();
        else
            Choose();
        whenChosen();
    }
}

/// <summary>A talent, for a new hero or for one who rises.</summary>
public class LevelUpTalentElementUi : ChoiceRow
{
    public Text costsText;

    BaseTalent talent;
    PointsToSpend hero;

    public void SetTalent(BaseTalent shown, PointsToSpend forHero)
    {
        (talent, hero) = (shown, forHero);
        gameObject.name = talent.className;
        (nameText.text, descText.text) = (talent.name, talent.description);
    }

    public override void UpdateUi()
    {
        base.UpdateUi();
        bool isKnown = hero.least.IsTalentLearned(talent);
        costsText.text = isKnown ? Texts.Get("UI/TALENT_KNOWN") : Texts.Get("UI/COST_X_POINTS", talent.cost);
        if (isKnown)
            (Get<Button>()!.isChosen, Get<Button>()!.isPressable) = (false, true);   // nothing to press, and nothing locked either
    }

    protected override bool isChosen => hero.character.IsTalentLearned(talent);
    protected override bool isPossible => hero.CanChoose(talent) || hero.CanDrop(talent);
    protected override void Choose() => hero.TalentSelected(talent);
    protected override void Drop() => hero.TalentDeselected(talent);
}

namespace Pell2;

/// <summary>A row for something that can be learned. A tap selects it, another tap deselects it.</summary>
public abstract class ChoiceRow : Component
{
    public Text nameText, descText;
    public Picture selectedGo;

    /// <summary>Called after each change, because a choice can affect the other rows.</summary>
    [NotSerialized] public Action whenChosen = () => { };

    protected abstract bool isChosen { get; }
    protected abstract bool isPossible { get; }
    protected abstract void Choose();
    protected abstract void Drop();

    public virtual void UpdateUi()
    {
        selectedGo.isHidden = !isChosen;
        (Get<Button>()!.isChosen, Get<Button>()!.isPressable) = (isChosen, isChosen || isPossible);   // only rows that can't be selected show a lock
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

/// <summary>A talent, for a new hero or at a level-up.</summary>
public class LevelUpTalentElementUi : ChoiceRow
{
    public Text costsText;

    BaseTalent talent;
    PointAllocation hero;

    public void SetTalent(BaseTalent newTalent, PointAllocation newHero)
    {
        (talent, hero) = (newTalent, newHero);
        gameObject.name = talent.className;
        (nameText.text, descText.text) = (talent.name, talent.description);
    }

    public override void UpdateUi()
    {
        base.UpdateUi();
        bool isKnown = hero.minimum.IsTalentLearned(talent);
        costsText.text = isKnown ? Texts.Get("UI/TALENT_KNOWN") : Texts.Get("UI/COST_X_POINTS", talent.cost);
        if (isKnown)
            Get<Button>()!.isChosen = false;   // can't be deselected
    }

    protected override bool isChosen => hero.character.IsTalentLearned(talent);
    protected override bool isPossible => hero.CanChoose(talent) || hero.CanDrop(talent);
    protected override void Choose() => hero.TalentSelected(talent);
    protected override void Drop() => hero.TalentDeselected(talent);
}

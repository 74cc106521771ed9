namespace Pell2;

// Healing and resurrection for gold.
public partial class NpcManagerUi
{
    public Fader npcServicesPanelGo;
    public TitleBar npcServicesPanelnpcNameText;
    public Text npcServicesPanelGoldAmount, npcServicesPanelHealPriceText, npcServicesPanelResurrectPriceText;
    public GameObject npcServicesHealGo, npcServicesResurrectGo;

    public int GetHealPrice() => (int)MathF.Ceiling(MathF.Pow(Party.player1.level, 1.25f) * 90);
    public int GetResurrectPrice() => (int)MathF.Ceiling(MathF.Pow(Party.player1.level, 1.05f) * 400);

    public void OpenServicesPanel_Click()
    {
        AudioManager2.UiCommonClick2();
        CloseNpcTalkPanel();
        npcServicesPanelnpcNameText.title = openedNpc.fancyName;
        npcServicesPanelGoldAmount.text = Texts.Amount(Bag.inventory.goldAmount);
        npcServicesPanelHealPriceText.text = Texts.Amount(GetHealPrice());
        npcServicesPanelResurrectPriceText.text = Texts.Amount(GetResurrectPrice());
        npcServicesHealGo.SetActive(openedNpc.canHeal);
        npcServicesResurrectGo.SetActive(openedNpc.canResurrect);
        npcServicesPanelGo.Appear();
    }

    public void CloseServicesPanel_Click()
    {
        AudioManager2.UiCommonClick();
        EndTalk();
    }

    public void ServicesHeal_Click() => ProvideService("ServicesHeal", GetHealPrice(), "UI/NOBODY_HURT",
        member => !member.IsDead() && member.IsHealingNeeded(), member => member.HealTo(1));

    public void ServicesResurrect_Click() => ProvideService("ServicesResurrect", GetResurrectPrice(), "UI/NOBODY_DEAD",
        member => member.IsDead(), member => member.Resurrect(100));

    /// <summary>Refuses if no party member needs the service.</summary>
    void ProvideService(string service, int price, string refusal, Func<Character, bool> isNeeded, Action<Character> treat)
    {
        AudioManager2.UiCommonClick();
        List<Character> patients = Party.GetCharacters().Where(isNeeded).ToList();
        if (patients.Count == 0 || Bag.inventory.goldAmount < price)
        {
            AudioManager2.NegativeSound();
            FloatingTextManager.Say(patients.Count == 0 ? refusal : "UI/Not enough gold");
            return;
        }
        Bag.RemoveGold(price);
        AnalyticsManager.CustomEvent(service);
        patients.ForEach(treat);
        AudioManager2.JoinedParty();
        Transform party = Game.playerObject.transform;
        SkillEffectManager.instance!.ShowEffect("Renewal", party.position + party.forward * 1.3f);
        EndTalk();
    }
}

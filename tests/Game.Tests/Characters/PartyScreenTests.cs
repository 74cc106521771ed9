namespace Game.Tests;

public class PartyScreenTests
{
    [Test]
    public void NewCompanionsAndLevelUpsAreAnnounced()
    {
        var game = TestGame.InCorridor("");
        Party.AddPlayer2();
        Party.GiveXpToAllPlayers(500);   // this message has to wait
        game.Wait(0.5f);
        Assert.That(game.Sees("Aldern joins the party."));
        Input.Send(InputEvent.Press(Gui.newsGo.Get<Widget>()!.screenCentre));
        game.Wait(0.5f);
        Assert.That(game.Sees("Aldern can advance to level 2."));
    }

    /// <summary>Heroes don't die in the chapel. The first time, a message explains it.</summary>
    [Test]
    public void SurvivingInTheChapelIsExplainedOnce()
    {
        var game = TestGame.InCorridor("", level: "level1");
        game.Frames(2);
        Character hero = Party.player1;
        Assert.That((IsExplainedAfterLethalDamage(), IsExplainedAfterLethalDamage()), Is.EqualTo((true, false)));

        bool IsExplainedAfterLethalDamage()
        {
            hero.Hurt(new(BaseSkill.DamageType.FIRE, 1000, 1000), null, 0);
            game.Wait(1);
            bool isShown = game.Sees("your health can't fall below 1");
            game.Wait(3);
            return isShown;
        }
    }

    [Test]
    public void StatusEffectIconShowsTurnsAndDescriptionUntilTheEffectEnds()
    {
        var game = TestGame.InCorridor("""<Canvas><StatusEffectIcon name="icon"/></Canvas>""");
        Character aldern = Companions.Aldern();
        var frozen = new StatusEffect.Frozen { remainingTurn = 2 };
        aldern.AddStatusEffect(frozen);
        game.Find<StatusEffectIconUi>("icon").Init(frozen);

        game.Wait(0.1f);
        game.Expect("2");
        game.Press("icon");
        game.Wait(0.1f);
        game.Expect("Can't act.");
        game.Release();
        game.Wait(0.1f);
        game.ExpectNot("Can't act.");

        aldern.BeforeTurnEnds();
        game.Wait(0.1f);
        game.Expect("1");
        game.Press("icon");
        aldern.RemoveStatusEffect<StatusEffect.Frozen>();
        Assert.That(World.Find("icon"), Is.Null);
        game.ExpectNot("Can't act.");
    }

    [Test]
    public void AldernGetsUpOnlyAfterAPotion()
    {
        var game = TestGame.InCorridor("""
            <Group name="Aldern" component="SecondCharacter Figure Animator BoxCollider" body="man" at="2 1" size="3 3 3"/>
            """);
        var aldern = game.Find<SecondCharacter>("Aldern");

        game.Tap("Aldern");
        game.Wait(0.5f);
        game.Expect("He is breathing, but he doesn't wake up.");
        Assert.That(aldern.UseItem(ItemManager.Catalogue.GetItemById(110)!), Is.False);
        aldern.UseItem(ItemManager.Catalogue.GetItemById(7001)!);
        game.Tap("Aldern");
        game.ExpectNot("library book");   // he is not up yet
        game.Wait(5);
        game.Tap("Aldern");
        game.Expect("library book");
    }
}

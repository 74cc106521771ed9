namespace Game.Tests;

/// <summary>The sounds that the game plays, recorded without an audio device.</summary>
public class SoundTests
{
    SilentAudio audio;
    TestGame game;

    [SetUp]
    public void EnterTheCorridor()
    {
        game = TestGame.InCorridor("");
        Audio.Output = audio = new();
    }

    [TestCase("Fireball",          null,                         "skills/fire flies, skills/fireball")]
    [TestCase("EnemyWaterCaster",  null,                         "skills/water flies, skills/water bolt")]
    [TestCase("StonePush",         null,                         "skills/push")]
    [TestCase("Resurrect",         null,                         "")]
    [TestCase("WeaponAttack",      Item.ItemType.WeaponBow,      "weapons/bow, weapons/arrow hits")]
    [TestCase("WeaponAttack",      Item.ItemType.WeaponTwoHanded, "weapons/sword")]
    [TestCase("WeaponAttack",      null,                         "")]
    public void SkillPlaysItsOwnSoundOrThatOfTheWeapon(string skill, Item.ItemType? weapon, string expected)
    {
        var hero = new Character { characterType = CharacterType.Player };
        if (weapon != null)
            hero.itemsOnCharacter[SlotId.WEAPON] = new Item { itemType = weapon.Value };
        BaseSkill usedSkill = SkillManager.Catalogue.GetSkillByClassName(skill)!.For(hero);

        AudioManager2.SkillSoundBeforeLongAnim(usedSkill);
        AudioManager2.SkillSound(usedSkill);

        Assert.That(string.Join(", ", audio.Heard), Is.EqualTo(expected));
    }

    /// <summary>A sword with physical and fire damage hurts twice.</summary>
    [TestCase(1000, "voices/enemy hurt")]
    [TestCase(15,   "voices/enemy dies")]
    public void OneAttackCausesOneCry(int health, string sound)
    {
        Item sword = Heroes.Weapon(Item.ItemType.Weapon, 10, 10);
        sword.itemDamages.Add(new() { damageMin = 10, damageMax = 10, damageType = BaseSkill.DamageType.FIRE });
        Character cultist = Heroes.AverageHero(CharacterType.Enemy), hero = Heroes.AverageHero().With(SlotId.WEAPON, sword);
        (cultist.enemyRace, cultist.health) = (EnemyRace.Cultist, health);

        cultist.HurtBySKill(Heroes.Skill("WeaponAttack").For(hero, cultist));

        Assert.That(audio.Heard, Is.EqualTo(new[] { sound }));
    }

    [Test]
    public void AllWeaponsOfEnemiesSoundTheSame()
    {
        var enemy = new Character { characterType = CharacterType.Enemy };
        AudioManager2.SkillSound(SkillManager.Catalogue.GetSkillByClassName("WeaponAttack")!.For(enemy));
        Assert.That(audio.Heard, Is.EqualTo(new[] { "skills/enemy blow" }));
    }

    [Test]
    public void StepHasTwoSoundsAndAPauseDelaysTheSecond()
    {
        GameTime.scale = 0;
        AudioManager2.StepSound();
        AudioManager2.StepSound();
        game.Wait(1);
        Assert.That(audio.Heard, Has.Count.EqualTo(2));

        GameTime.scale = 1;
        game.Wait(0.2f);
        Assert.That(audio.Heard, Has.Count.EqualTo(4));
    }

    [Test]
    public void MenuMusicFadesOutBeforeTheAmbientSoundStarts()
    {
        AudioManager2.PlayMainMenuMusic();
        AudioManager2.PlayAmbientSound();
        game.Wait(0.5f);
        Assert.That(AudioManager2.ambientAudioSource.clip, Is.EqualTo("music/menu"));

        game.Wait(0.7f);
        Assert.That(AudioManager2.ambientAudioSource.clip, Does.StartWith("places/"));
        game.Wait(1.6f);
        Assert.That(AudioManager2.ambientAudioSource.volume, Is.EqualTo(1));
    }

    /// <summary>Ambient tracks contain minutes of silence. If they started again after each fight, their music would hardly ever be heard.</summary>
    [Test]
    public void AmbientSoundContinuesAfterAFight()
    {
        AudioManager2.ambientAudioSource.Stop();
        AudioManager2.PlayAmbientSound();
        game.Wait(2);
        AudioManager2.StopAmbientSound();
        AudioManager2.PlayAmbientSound();
        AudioManager2.PlayAmbientSound();
        Assert.That(audio.Heard, Is.EqualTo(new[] { "places/cellar" }));
        Assert.That(AudioManager2.ambientAudioSource.isPlaying);
    }

    /// <summary>The song is longer than the closing text, during which game time is stopped.</summary>
    [Test]
    public void LastSongPlaysUntilThePartyLeaves()
    {
        EliteModeManagerUi.instance!.OpenBetaEndPopup();
        game.Wait(4);
        EliteModeManagerUi.instance.CloseBetaEndPopupButtonClick();
        game.Wait(4);
        Assert.That((AudioManager2.ambientAudioSource.clip, AudioManager2.ambientAudioSource.volume), Is.EqualTo(("places/last gate", 1f)));

        AudioManager2.PlayAmbientSound();
        game.Wait(4);
        Assert.That(AudioManager2.ambientAudioSource.clip, Is.EqualTo("places/cellar"));
    }

    [Test]
    public void SmithHammersAtIrregularIntervals()
    {
        game = TestGame.InCorridor("""<Standing name="Ingra" component="BlacksmithNpc" body="Ingra" pose="isWorking" at="3 1"/>""");
        audio.Heard.Clear();
        game.Wait(60);
        Assert.That(audio.Heard.Count(sound => sound == "forge/anvil"), Is.InRange(10, 35));
    }

    [Test]
    public void RestartedMusicIsNotFadedOutByTheOldFade()
    {
        AudioManager2.PlayCombatMusic([]);
        AudioManager2.StopCombatMusic();
        game.Wait(0.3f);
        AudioManager2.PlayCombatMusic([]);
        game.Wait(2);
        Assert.That(AudioManager2.combatMusicAudioSource.volume, Is.EqualTo(1));
    }

    [TestCase(1, "steps/dirt")]
    [TestCase(2, "steps/stone")]
    public void StepSoundDependsOnTheRoom(int column, string expected)
    {
        game = TestGame.InCorridor("""<Chamber name="room" from="2 1" to="3 1" steps="steps/stone"/>""");
        GridMovement.instance!.Place(new Cell(column, 1).Centre, 90);
        audio.Heard.Clear();
        AudioManager2.StepSound();
        Assert.That(audio.Heard, Does.Contain(expected));
    }

    [TestCase(EnemyRank.Normal, EnemyRace.Skeleton, "music/fight in the chapel")]
    [TestCase(EnemyRank.Normal, EnemyRace.Golem, "fights/machine")]
    [TestCase(EnemyRank.Champion, EnemyRace.Golem, "fights/champion")]
    public void FightMusicDependsOnTheEnemies(EnemyRank rank, EnemyRace race, string music)
    {
        AudioManager2.PlayCombatMusic([new() { enemyRank = rank, enemyRace = race }]);
        Assert.That(AudioManager2.combatMusicAudioSource.clip, Is.EqualTo(music));
    }

    [Test]
    public void StepsOfEnemiesAreAudibleAgainAfterAFight()
    {
        AudioManager2.MuteEnemyStepSounds();
        Assert.That(Audio.LoudnessOf("EnemyStepsVolume"), Is.EqualTo(0));
        AudioManager2.StopCombatMusic();
        Assert.That(Audio.LoudnessOf("EnemyStepsVolume"), Is.EqualTo(1));
    }
}

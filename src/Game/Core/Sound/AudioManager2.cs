namespace Pell2;

/// <summary>
/// Sounds of game events. Callers use one method for each event; the sound and its volume are selected here. Sounds are described in content/sounds:
/// "steps/stone" is the section [stone] of steps.txt.
/// </summary>
public static partial class AudioManager2
{
    static readonly AudioSource uiSource = new(), uiSource2 = new(), stepsAudioSource = new(), worldInteractSource = new();
    static readonly AudioSource combatAudioSource = new(), combatEnemySource = new(), playerHurtSource = new();

    // ---- Interface ----

    public static void UiCommonClick() => uiSource.Play("ui/click");
    public static void UiCommonClick2() => uiSource2.Play("ui/tab");
    public static void UiCommonClick3() => uiSource2.Play("ui/confirm");
    public static void DecorativeElelmentClick() => uiSource2.Play("ui/touch");
    public static void InfoPopupOpen() => uiSource2.Play("ui/card open");
    public static void InfoPopupClose() => uiSource2.Play("ui/card close");
    public static void SwitchPage() => uiSource2.Play("ui/next page");
    public static void SwitchPage2() => uiSource2.Play("ui/previous page");
    public static void TutorialPopupAppear() => uiSource2.Play("ui/popup open");
    public static void OpenCommonPopup() => uiSource2.Play("ui/popup open");
    public static void CloseCommonPopup() => uiSource2.Play("ui/popup close");
    public static void OpenCharacterSheet() => uiSource2.PlayOnce("ui/sheet open");
    public static void CloseCharacterSheet() => uiSource2.Play("ui/sheet close");
    public static void OpenRestPanel() => uiSource2.Play("ui/menu open");
    public static void CloseRestPanel() => uiSource2.Play("ui/menu close");
    public static void NegativeSound() => uiSource2.PlayOnce("ui/refused");

    /// <summary>Silent on purpose: the popup of the new quest already plays a sound.</summary>
    public static void QuestAcceptedButton() { }

    // ---- Items, forge and party ----

    public static void UiItemPositionChange() => uiSource2.PlayOnce("items/put");
    public static void UiSkillPositionChange() => uiSource2.PlayOnce("items/rummage", 0.5f);
    public static void UiBookOpen1() => uiSource2.PlayOnce("items/book open");
    public static void UiBookClose1() => uiSource2.PlayOnce("items/book close");
    public static void EatConsumable(Item item) => uiSource2.PlayOnce(PotionItems.IsBottle(item) ? "items/drink" : "items/eat");
    public static void ForgeStart() => uiSource2.PlayOnce("forge/start");
    public static void ForgeBlow() => uiSource2.PlayOnce("forge/anvil");
    public static void ForgeSocketCreate() => uiSource2.PlayOnce("forge/socket");
    public static void InsertRunestone() => uiSource2.PlayOnce("forge/runestone");
    public static void JoinedParty() => uiSource2.PlayOnce("news/joined");
    public static void NewRound() => uiSource2.PlayOnce("news/round");
    public static void LevelReached() => uiSource2.PlayOnce("news/level reached");
    public static void NewSkillLearned() => uiSource2.PlayOnce("news/learned");
    public static void NewQuestAvailable() => worldInteractSource.PlayOnce("news/quest");
    public static void QuestUpdated() => worldInteractSource.PlayOnce("news/quest updated");
    public static void ReciveGold() => worldInteractSource.PlayOnce("items/gold");
    public static void GemFound() => worldInteractSource.PlayOnce("items/gem");
    public static void DropPickup() => worldInteractSource.PlayOnce("items/pick up");

    // ---- Things in the world ----

    /// <summary>Plays a sound at the position of an object. An empty name plays nothing.</summary>
    public static void PlayAt(Component component, string sound, float pitch = 1)
    {
        if (sound != "")
            new AudioSource { emitter = component.transform }.PlayOnce(sound, clipPitch: pitch);
    }

    public static void WorldSound(string audioClip)
    {
        if (audioClip != "")
            worldInteractSource.PlayOnce(audioClip);
    }

    public static void ChestOpen(string openClip) => WorldSound(openClip);
    public static void PlayLockedChestSound() => WorldSound("world/chest locked");
    public static void LocalTeleportUsed(string sound) => uiSource2.PlayOnce(sound);

    // ---- Footsteps ----

    const string EnemySteps = "EnemyStepsVolume";

    /// <summary>Two footsteps for each step or turn of the party.</summary>
    public static void StepSound()
    {
        var (sound, volume) = (LevelEnvironment.Current.StepsAt(GridMovement.instance?.transform.position ?? default),
            LevelEnvironment.Current.stepVolume);
        stepsAudioSource.PlayOnce(sound, volume);
        Tween.Pause(stepsAudioSource, GameRandom.Cosmetic.Range(0.08f, 0.12f)).Then(() => stepsAudioSource.PlayOnce(sound, volume));
    }

    public static void CantMoveSound() => stepsAudioSource.PlayOnce("steps/bump");

    /// <summary>Footstep of an enemy, played at its position, so that players hear it coming from behind.</summary>
    public static void StepOf(Component walker, string sound) => new AudioSource(EnemySteps) { emitter = walker.transform }.PlayOnce(sound);

    /// <summary>Quiet, because a street full of townsfolk makes 13 steps a second on the same ground as the party.</summary>
    public static void StepOfTownsfolk(Component walker, float pitch) => new AudioSource(EnemySteps) { emitter = walker.transform }
        .PlayOnce(LevelEnvironment.Current.StepsAt(walker.transform.position), 0.4f, pitch);

    public static string GetEnemyStepSound(EnemyRace enemyType) => "steps/stone";
    public static void MuteEnemyStepSounds() => Audio.SetVolume(EnemySteps, -80);
    public static void UnMuteEnemyStepSounds() => Audio.SetVolume(EnemySteps, 0);

    // ---- Voices ----

    static string GetVoice(int sex) => sex == 0 ? "voices/man" : "voices/woman";

    public static void PlayerCough(int sex) => playerHurtSource.PlayOnce(GetVoice(sex) + " coughs");
    public static void PlayerHurt(int sex) => playerHurtSource.PlayOnce(GetVoice(sex) + " hurt");
    public static void PlayerDie(int sex) => playerHurtSource.PlayOnce(GetVoice(sex) + " dies");
    public static void MaleThinking() => playerHurtSource.PlayOnce("voices/man thinks");
    public static void FemaleThinking() => playerHurtSource.PlayOnce("voices/woman thinks");
    public static void SecondPlayerWakeUp() => playerHurtSource.PlayOnce("voices/Aldern wakes");
    public static void ThirdPlayerClick() => playerHurtSource.PlayOnce("voices/Dravos wakes");
    public static void FourthPlayerRoll() => playerHurtSource.PlayOnce("voices/Lyra rolls");
    public static void UndeadMageNpcClick() => playerHurtSource.PlayOnce("voices/undead mage");
    public static void EnemySpawn() => playerHurtSource.PlayOnce("voices/enemies rise");
    public static void PlayAnimalChicken() => playerHurtSource.Play("voices/chicken", newPitch: GameRandom.Cosmetic.Range(0.9f, 1.1f));
    public static void PlayAnimalGoose() => playerHurtSource.Play("voices/goose", newPitch: GameRandom.Cosmetic.Range(0.9f, 1.1f));
    public static void PlayAnimalDog() => playerHurtSource.Play("voices/dog", newPitch: GameRandom.Cosmetic.Range(0.9f, 1.1f));
    public static void PlayAnimalCow() => playerHurtSource.Play("voices/cow", newPitch: GameRandom.Cosmetic.Range(0.9f, 1.1f));

    /// <summary>Voice-over for a sentence of the intro; the first one has index 0.</summary>
    public static void PlayIntroVoiceOver(int index) => playerHurtSource.PlayOnce($"voices/opening {index + 1}");

    // ---- Fights ----

    /// <summary>Voice pitch of the races that have a voice.</summary>
    static readonly Dictionary<EnemyRace, float> voicePitches = new()
    {
        [EnemyRace.Ork] = 0.8f, [EnemyRace.Cultist] = 1, [EnemyRace.Reaper] = 0.9f, [EnemyRace.UndeadMage] = 1.1f, [EnemyRace.DemonGuard] = 0.7f,
    };

    public static void EnemyHurt(EnemyRace enemyType) => PlayEnemyVoice(enemyType, "voices/enemy hurt");
    public static void EnemyDie(EnemyRace enemyType) => PlayEnemyVoice(enemyType, "voices/enemy dies");

    static void PlayEnemyVoice(EnemyRace race, string sound)
    {
        if (voicePitches.TryGetValue(race, out float pitch))
            combatEnemySource.PlayOnce(sound, clipPitch: pitch);
    }

    /// <summary>Hit sounds of the races without a voice.</summary>
    static readonly Dictionary<EnemyRace, string> hitSounds = new()
    {
        [EnemyRace.Skeleton] = "voices/bones", [EnemyRace.Golem] = "voices/boulder", [EnemyRace.Elemental] = "voices/element",
        [EnemyRace.Lizard] = "voices/lizard", [EnemyRace.Ghoul] = "voices/ghoul", [EnemyRace.Mimic] = "voices/mimic",
    };

    public static void EnemyBodyStruck(Enemy enemy)
    {
        if (hitSounds.TryGetValue(enemy.character.enemyRace, out string? hitSound))
            combatEnemySource.PlayOnce(hitSound + (enemy.character.IsDead() ? " falls" : " struck"));
    }

    public static void WeaponAttackMiss() => combatAudioSource.PlayOnce("weapons/miss");
    public static void CombatWin() => combatAudioSource.PlayOnce("news/victory");
    public static void CombatLost() => combatAudioSource.PlayOnce("news/defeat");
    public static void EnemyDeadMusic() => combatAudioSource.PlayOnce("news/enemy dead");

    /// <summary>Played when a skill takes effect.</summary>
    public static void SkillSound(BaseSkill baseSkill) => PlayIfAny(baseSkill.GetSound());

    /// <summary>Played when a projectile is launched or a long skill animation begins.</summary>
    public static void SkillSoundBeforeLongAnim(BaseSkill baseSkill) => PlayIfAny(baseSkill.GetStartSound());

    static void PlayIfAny(string sound)
    {
        if (sound != "")
            combatAudioSource.PlayOnce(sound);
    }
}

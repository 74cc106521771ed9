namespace Pell2;

/// <summary>Callers name what happens; which sound that is, and how loud, is decided here.</summary>
public static class AudioManager2
{
    static void Play(string sound) => Audio.Output.Play(sound, null);
    static void PlayAt(string sound, Component source) => Audio.Output.Play(sound, source.transform.position);

    // ---- Walking ----
    public static void StepSound() => Play(World.sceneName is "level2" or "level7" ? "steps/grass" : "steps/stone");
    public static void CantMoveSound() => Play("steps/bump");
    public static void LocalTeleportUsed() => Play("world/teleport");

    // ---- Things in the world ----
    public static void WorldSound(string sound) => Play(sound);
    public static void DoorOpens(Component door) => PlayAt("doors/wood open", door);
    public static void DoorCloses(Component door) => PlayAt("doors/wood close", door);
    public static void DoorLocked(Component door) => PlayAt("doors/locked", door);
    public static void SecretDoorOpens(Component door) => PlayAt("doors/stone slide", door);
    public static void LeverPulled(Component lever) => PlayAt("world/lever", lever);

    // ---- Fights ----

    /// <summary>A skill strikes. Skills that look alike sound alike.</summary>
    public static void SkillSound(BaseSkill skill) => Play("skills/" + (skill.GetEffect() == "" ? "Blow" : skill.GetEffect()));

    /// <summary>A shot leaves, a spell gathers.</summary>
    public static void SkillSoundBeforeLongAnim(BaseSkill skill) => Play($"skills/{skill.GetEffect()}Flight");
    public static void WeaponAttackMiss() => Play("skills/Miss");

    public static void SecondPlayerWakeUp() => Play("party/Aldern wakes");
    public static void ThirdPlayerClick() => Play("party/Dravos wakes");
    public static void JoinedParty() => Play("party/joined");
    public static void PlayerHurt(int sex) => Play(sex == 0 ? "voices/man hurt" : "voices/woman hurt");
    public static void PlayerDie(int sex) => Play(sex == 0 ? "voices/man dies" : "voices/woman dies");
    public static void EnemyHurt(EnemyRace race) => Play($"voices/{race} hurt");
    public static void EnemyDie(EnemyRace race) => Play($"voices/{race} dies");
    public static void ChestOpen(Component chest) => PlayAt("world/chest open", chest);
    public static void PlayLockedChestSound(Component chest) => PlayAt("doors/locked", chest);
    public static void GemFound(Component chest) => PlayAt("world/gem", chest);
    public static void DropPickup(Component item) => PlayAt("items/pick up", item);
    public static void ThingBreaks(Component thing) => PlayAt("world/break", thing);
    public static void ReciveGold() => Play("items/gold");

    // ---- Interface ----
    public static void UiItemPositionChange() => Play("items/move");
    public static void UiSkillPositionChange() => Play("items/rummage");
    public static void UiCommonClick() => Play("ui/click");
    public static void UiCommonClick2() => Play("ui/click 2");
    public static void OpenCommonPopup() => Play("ui/popup");

    // ---- Ambience and music ----
    public static void PlayAmbientSound() => Audio.Output.PlayLoop("ambience", "ambience/" + World.sceneName);
    public static void StopAmbientSound() => Audio.Output.StopLoop("ambience");
    public static void PlayAmbientTorch() => Audio.Output.PlayLoop("torch", "ambience/torch");
    public static void StopAmbientTorch() => Audio.Output.StopLoop("torch");
    public static void PlayIntroMusic() => Audio.Output.PlayLoop("music", "music/intro");
    public static void StopIntroMusic() => Audio.Output.StopLoop("music");
    public static void IntroTeleport() => Play("world/teleport");
    public static void PlayMainMenuMusic() => Audio.Output.PlayLoop("music", "music/menu");
    public static void StopCombatMusic() => Audio.Output.StopLoop("combat music");
}

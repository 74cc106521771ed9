using System.Reflection;
using Engine.Desktop;
using Pell2;

namespace Play.Tests;

public class SoundNameTests
{
    /// <summary>Every sound that the game plays by name must exist in content/sounds; otherwise it would be silent.</summary>
    [Test]
    public void EverySoundOfTheGameHasARecipe()
    {
        var audio = new SilentAudio();
        Audio.Output = audio;
        foreach (MethodInfo method in typeof(AudioManager2).GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly))
            if (method.GetParameters().All(parameter => Examples.ContainsKey(parameter.ParameterType)))
                method.Invoke(null, method.GetParameters().Select(parameter => Examples[parameter.ParameterType]).ToArray());
        foreach (Item.ItemType weapon in (Item.ItemType[])[Item.ItemType.Weapon, Item.ItemType.WeaponBow, Item.ItemType.WeaponWand])
            foreach (BaseSkill skill in SkillManager.Catalogue.GetAllSkill())
            {
                var hero = new Character { characterType = CharacterType.Player };
                hero.itemsOnCharacter[SlotId.WEAPON] = new Item { itemType = weapon };
                AudioManager2.SkillSoundBeforeLongAnim(skill.For(hero));
                AudioManager2.SkillSound(skill.For(hero));
            }

        Assert.That(audio.Heard, Has.Count.GreaterThan(100));
        Assert.That(audio.Heard.Distinct().Except(SoundLibrary.Default.Names), Is.Empty);
    }

    static readonly Dictionary<Type, object> Examples = new()
    {
        [typeof(int)] = 1, [typeof(string)] = "steps/stone", [typeof(Item)] = new Item(), [typeof(EnemyRace)] = EnemyRace.Cultist,
    };
}

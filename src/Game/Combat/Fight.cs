namespace Pell2;

/// <summary>
/// The rules of a fight: participants, turn order and deaths. It needs no scene. The user interface subscribes to the events, and decides with
/// <see cref="showSkill"/> when a skill takes effect.
/// </summary>
public partial class Fight
{
    public readonly PlayerManager party;
    public readonly EliteScaling elite;

    /// <summary>In the order in which they joined: the party, the enemies, then summoned characters.</summary>
    public readonly List<Character> participants = [];

    public int currentRound { get; private set; } = 1;
    public int currentParticipantInActionIndex { get; private set; }

    /// <summary>The skill in progress. No other skill can start until it has finished.</summary>
    public BaseSkill? runningSkill { get; private set; }

    /// <summary>True if all characters of one side are dead.</summary>
    public bool isOver { get; private set; }

    /// <summary>Bonus in percent against a race, from the bestiary. The number is the line on its page, from 1 to 3.</summary>
    public Func<EnemyRace, int, float> bestiaryBonus = (_, _) => 0;

    /// <summary>Displays a skill. Must call <see cref="BaseSkill.DoDamage"/> once, or at least <see cref="BaseSkill.SkillRunFinished"/>.</summary>
    public Action<BaseSkill> showSkill = skill => skill.DoDamage();

    public event Action<BaseSkill>? onAnySkillUsed;
    public event Action? onRoundEnds;
    public event Action<Character>? onJoined;
    public event Action<Character>? onCharacterDead;

    /// <summary>Called with true if the party has won.</summary>
    public event Action<bool>? onOver;

    List<Character>? participantsInOrderForTheCurrentRound;
    bool haveEffectsEnded;

    public Fight(PlayerManager party, IEnumerable<EnemyCharacterData> enemies, int eliteModeLevel = 0)
    {
        this.party = party;
        elite = new(eliteModeLevel);
        CombatLog.lastCombatFullMessage.Clear();
        foreach (Character member in party.GetCharacters())
            Join(member);
        foreach (EnemyCharacterData enemy in enemies)
            AddEnemyParticipant(enemy);
    }

    /// <summary>Gives action points to all characters, and more initiative to the side that has attacked by surprise.</summary>
    public void Begin(CharacterType? ambushedBy = null)
    {
        foreach (Character character in participants.Where(character => character.characterType == ambushedBy))
            character.AddStatusEffect(new StatusEffect.Ambush());
        foreach (Character character in GetParticipantsInOrder())
        {
            character.CombatStarts();
            if (character.IsEnemy)
                TakePosition(character);
        }
    }

    /// <summary>
    /// Marks the fight as over, and ends effects that last until the end of a fight. If the party is revived, the fight continues and this is
    /// called again; meals count it only once.
    /// </summary>
    public void EndTurns()
    {
        isOver = true;
        foreach (Character character in GetParticipantsInOrder())
            character.CombatEnds(isFirstEnd: !haveEffectsEnded);
        haveEffectsEnded = true;
    }

    /// <summary>Releases all characters from the fight.</summary>
    public void End()
    {
        runningSkill?.Drop();
        runningSkill = null;
        EndTurns();
        foreach (Character character in participants)
            character.fight = null;
        party.ResetCooldowns();
    }

    // ---- Participants ----

    Character AddEnemyParticipant(EnemyCharacterData enemy)
    {
        Character character = elite.GetDifficultyDependentEnemyCharacterData(enemy).CreateCharacter();
        Join(character);
        return character;
    }

    public void AddSummonedEnemy(Character summoningCharacter)
    {
        if (summoningCharacter.enemyCharacterData?.summonCharacterDatas is not [var summoned, ..])
            return;
        Character character = AddEnemyParticipant(summoned);
        TakePosition(character);
        onJoined?.Invoke(character);
    }

    /// <summary>Fights for the party until the end of this fight.</summary>
    public void SummonSpider(Character summoningCharacter)
    {
        Character spider = CreateSpider();
        (spider.level, spider.strength) = (summoningCharacter.level, summoningCharacter.strength);
        spider.Init();
        Join(spider);
        onJoined?.Invoke(spider);
    }

    const string SpiderImage = "Spider";

    static Character CreateSpider() => new()
    {
        characterType = CharacterType.SummonPlayer,
        name = Texts.Get("Enemy/Spider"),
        avatarImage = SpiderImage,
        resistancePoison = 50,
        learnedSkills = { [nameof(EnemyPoison)] = 1 },
        skillBar = { [1] = nameof(EnemyPoison) },
    };

    /// <summary>Inserts a new participant into the turn order by its initiative. The current turn doesn't change.</summary>
    void Join(Character character)
    {
        character.fight = this;
        participants.Add(character);
        if (participantsInOrderForTheCurrentRound == null)
            return;
        int index = participantsInOrderForTheCurrentRound.FindIndex(other => other.GetInitative() < character.GetInitative());
        if (index < 0)
            index = participantsInOrderForTheCurrentRound.Count;
        participantsInOrderForTheCurrentRound.Insert(index, character);
        if (index <= currentParticipantInActionIndex)
            currentParticipantInActionIndex++;
    }

    public List<Character> GetLiving(CharacterType type) =>
        participants.FindAll(other => other.characterType == type && !other.IsDead());

    // ---- Turns ----

    /// <summary>Fixed for the round: highest initiative first, then the order in which they joined.</summary>
    public IReadOnlyList<Character> GetParticipantsInOrder() =>
        participantsInOrderForTheCurrentRound ??= participants.OrderByDescending(character => character.GetInitative()).ToList();

    public Character GetCurrentActingCharacter() => GetParticipantsInOrder()[currentParticipantInActionIndex];

    /// <summary>True if its turn in this round is yet to come.</summary>
    public bool IsStillToAct(Character character) => GetParticipantsInOrder().Skip(currentParticipantInActionIndex + 1).Contains(character);

    /// <summary>Returns false if the character is dead and its turn must be skipped.</summary>
    public bool BeginTurn()
    {
        Character actingCharacter = GetCurrentActingCharacter();
        CombatLog.Note($"{actingCharacter.ColoredName}: {Texts.Get("UI/Turn started.")}");
        actingCharacter.TurnStarted();
        return !actingCharacter.IsDead();
    }

    /// <summary>Moves on to the next participant, and starts a new round after the last. Does nothing when the fight is over.</summary>
    public void ParticipantTurnCompleted()
    {
        if (isOver)
            return;
        Character actingCharacter = GetCurrentActingCharacter();
        CombatLog.Note($"{actingCharacter.ColoredName}: {Texts.Get("UI/Turn ended.")}");
        actingCharacter.ActionComplete();
        if (++currentParticipantInActionIndex == participants.Count)
            BeginNextRound();
    }

    /// <summary>Continues after a defeat: when the party is revived, the round starts again with the first participant.</summary>
    public void RestartRound()
    {
        currentParticipantInActionIndex = 0;
        isOver = false;
    }

    void BeginNextRound()
    {
        currentParticipantInActionIndex = 0;
        currentRound++;
        participantsInOrderForTheCurrentRound = null;
        foreach (Character character in GetParticipantsInOrder())
            character.RoundEnds();
        onRoundEnds?.Invoke();
        CombatLog.Note(Texts.Get("UI/ROUND_X", currentRound));
    }

    // ---- Callbacks from skills and characters ----

    internal void SkillStarted(BaseSkill skill) => runningSkill = skill;

    internal void SkillRunFinished(BaseSkill skill)
    {
        if (runningSkill == skill)
            runningSkill = null;
        onAnySkillUsed?.Invoke(skill);
    }

    internal void CharacterDead(Character character)
    {
        if (character.IsEnemy)
        {
            party.GiveXpToAllPlayers(character.xp + (int)MathF.Ceiling(character.xp * bestiaryBonus(character.enemyRace, 3) / 100));
            spawnPositionsUsed.Remove(character.spawnPositionIndex);
        }
        onCharacterDead?.Invoke(character);

        bool hasWon = GetLiving(CharacterType.Enemy).Count == 0;
        if (isOver || !hasWon && GetLiving(CharacterType.Player).Count > 0)
            return;
        isOver = true;
        onOver?.Invoke(hasWon);
    }
}

namespace Pell2;

/// <summary>
/// One fight by its rules: who takes part, whose turn it is, who fell. It needs no scene. Whoever shows it listens to its events
/// and decides with <see cref="showSkill"/> when a blow that was struck arrives.
/// </summary>
public partial class Fight
{
    public readonly PlayerManager party;
    public readonly EliteScaling elite;

    /// <summary>In the order in which they joined: the party, the enemies, those called later.</summary>
    public readonly List<Character> participants = [];

    public int currentRound { get; private set; } = 1;
    public int currentParticipantInActionIndex { get; private set; }

    /// <summary>The skill that is being used; the next one has to wait until it is over.</summary>
    public BaseSkill? runningSkill { get; private set; }

    /// <summary>One side has fallen.</summary>
    public bool isOver { get; private set; }

    /// <summary>Percent more damage for what the party knows about a race.</summary>
    public Func<EnemyRace, float> bestiaryBonus = _ => 0;

    /// <summary>Has to call <see cref="BaseSkill.DoDamage"/> once, or at least <see cref="BaseSkill.SkillRunFinished"/>.</summary>
    public Action<BaseSkill> showSkill = skill => skill.DoDamage();

    public event Action<BaseSkill>? onAnySkillUsed;
    public event Action? onRoundEnds;
    public event Action<Character>? onJoined;
    public event Action<Character>? onCharacterDead;

    /// <summary>True when the party has won.</summary>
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

    /// <summary>Points for everybody, and a lead for those who came by surprise.</summary>
    public void Begin(CharacterType? ambushedBy = null)
    {
        foreach (Character character in participants.Where(character => character.characterType == ambushedBy))
            character.AddStatusEffect(new StatusEffect.Ambush());
        foreach (Character character in GetParticipantsInOrder())
        {
            character.CombatStarts();
            if (character.IsEnemy)
                TakePoint(character);
        }
    }

    /// <summary>And with them what lasts only as long as a fight. The party may still stand up again, so meals count it once.</summary>
    public void EndTurns()
    {
        isOver = true;
        foreach (Character character in GetParticipantsInOrder())
            character.CombatEnds(isFirstEnd: !haveEffectsEnded);
        haveEffectsEnded = true;
    }

    /// <summary>Everybody goes their way.</summary>
    public void End()
    {
        runningSkill?.Drop();
        runningSkill = null;
        EndTurns();
        foreach (Character character in participants)
            character.fight = null;
        party.ResetCooldowns();
    }

    // ---- Who takes part ----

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
        TakePoint(character);
        onJoined?.Invoke(character);
    }

    /// <summary>It fights for the party until the end of this fight.</summary>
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

    /// <summary>A newcomer takes the place in the round that its initiative gives. The turn stays with whoever has it.</summary>
    void Join(Character character)
    {
        character.fight = this;
        participants.Add(character);
        if (participantsInOrderForTheCurrentRound == null)
            return;
        int place = participantsInOrderForTheCurrentRound.FindIndex(other => other.GetInitative() < character.GetInitative());
        if (place < 0)
            place = participantsInOrderForTheCurrentRound.Count;
        participantsInOrderForTheCurrentRound.Insert(place, character);
        if (place <= currentParticipantInActionIndex)
            currentParticipantInActionIndex++;
    }

    public List<Character> GetLiving(CharacterType type) =>
        participants.FindAll(other => other.characterType == type && !other.IsDead());

    // ---- Turns ----

    /// <summary>Fixed for the round: the highest initiative first, and with equal ones whoever joined first.</summary>
    public IReadOnlyList<Character> GetParticipantsInOrder() =>
        participantsInOrderForTheCurrentRound ??= participants.OrderByDescending(character => character.GetInitative()).ToList();

    public Character GetCurrentActingCharacter() => GetParticipantsInOrder()[currentParticipantInActionIndex];

    /// <summary>In this round.</summary>
    public bool IsStillToAct(Character character) => GetParticipantsInOrder().Skip(currentParticipantInActionIndex + 1).Contains(character);

    /// <summary>False when the one whose turn it is cannot have it, being dead.</summary>
    public bool BeginTurn()
    {
        Character acting = GetCurrentActingCharacter();
        CombatLog.Note($"{acting.ColoredName}: {Texts.Get("UI/Turn started.")}");
        acting.TurnStarted();
        return !acting.IsDead();
    }

    /// <summary>Passes the turn on, and begins a new round after the last. In a fight that is over nobody has another turn.</summary>
    public void ParticipantTurnCompleted()
    {
        if (isOver)
            return;
        Character acting = GetCurrentActingCharacter();
        CombatLog.Note($"{acting.ColoredName}: {Texts.Get("UI/Turn ended.")}");
        acting.ActionComplete();
        if (++currentParticipantInActionIndex == participants.Count)
            BeginNextRound();
    }

    /// <summary>After a defeat: once the party stands up again, the fight goes on with the first of the round.</summary>
    public void StartRoundOver()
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

    // ---- What skills and wounds tell ----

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
            party.GiveXpToAllPlayers(character.xp);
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

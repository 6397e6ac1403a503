using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>A step of the story.</summary>
public abstract record MainQuestStateInfo(
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.MainQuestState))] string MainQuestState) : IInfo
{
    /// <summary>Text key.</summary>
    public string ShortDescriptionKey { get; init; } = "";

    /// <summary>Text key.</summary>
    public string FullDescriptionKey { get; init; } = "";

    public Sprite? FullDescriptionSprite { get; init; }

    /// <summary>A player who has seen this step goes on from here when he hosts.</summary>
    public bool SaveState { get; init; }

    /// <summary>None: the story stays here.</summary>
    public string NextState { get; init; } = "";

    public string GetName() => MainQuestState;

    /// <summary>The story can go on from here to that step.</summary>
    public virtual bool LeadsTo(string state) => state == NextState;

    public abstract MainQuestStateHandlerBase GetStateHandler();
}

/// <param name="GetDirectionTimer">Seconds that the arrow to him stays.</param>
/// <param name="ArrowHeight">Metres above his feet at which it hangs.</param>
public sealed record MainQuestStateSpeakToVelesInfo(string MainQuestState, float GetDirectionTimer, float ArrowHeight) : MainQuestStateInfo(MainQuestState)
{
    public override MainQuestStateHandlerBase GetStateHandler() => new SpeakToVelesState(this);
}

/// <param name="InteractDistance">Metres from the temple.</param>
/// <param name="GetDirectionTimer">Seconds that the arrow to it stays.</param>
public sealed record MainQuestStateFindTempleInfo(string MainQuestState, float InteractDistance, float GetDirectionTimer) : MainQuestStateInfo(MainQuestState)
{
    public override MainQuestStateHandlerBase GetStateHandler() => new FindImpsTempleState(this);
}

/// <param name="ArenaRadius">Metres from the temple.</param>
/// <param name="Origin">Where they come from, seen from the temple.</param>
/// <param name="FailTime">Seconds that all players may be away.</param>
public sealed record MainQuestStateFightImpsInfo(
    string MainQuestState, float ArenaRadius,
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.MobEventNames))] string ImpEventName, Vector3 Origin, float FailTime,
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.MainQuestState))] string FailState) : MainQuestStateInfo(MainQuestState)
{
    public override bool LeadsTo(string state) => state == FailState || base.LeadsTo(state);

    public override MainQuestStateHandlerBase GetStateHandler() => new FightMobsState(this);
}

/// <param name="ImpNpcName">Who waits at the temple.</param>
public sealed record MainQuestStateWaitForInformationInfo(
    string MainQuestState, [property: SelectiveString(nameof(SelectiveStringTagsContainer.NPCNames))] string ImpNpcName) : MainQuestStateInfo(MainQuestState)
{
    public override MainQuestStateHandlerBase GetStateHandler() => new WaitForInformationState(this);
}

public sealed class MainQuestStatesDatabase(IEnumerable<MainQuestStateInfo> entities) : Database<MainQuestStateInfo>(entities);

using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>A state of the story.</summary>
public abstract record MainQuestStateInfo(
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.MainQuestState))] string MainQuestState) : IInfo
{
    /// <summary>Text key of the short description.</summary>
    public string ShortDescriptionKey { get; init; } = "";

    /// <summary>Text key of the full description.</summary>
    public string FullDescriptionKey { get; init; } = "";

    public Sprite? FullDescriptionSprite { get; init; }

    /// <summary>Whether players who have reached this state continue from it when they host.</summary>
    public bool SaveState { get; init; }

    /// <summary>Whether the story ends with this state.</summary>
    public bool IsLast => NextState.Length == 0;

    /// <summary>Tag of the next state; empty if the story ends here.</summary>
    [SelectiveString(nameof(IsLast), false, nameof(SelectiveStringTagsContainer.MainQuestState))]
    public string NextState { get; init; } = "";

    public string GetName() => MainQuestState;

    /// <summary>Whether the story can go on from this state to the given one.</summary>
    public virtual bool LeadsTo(string state) => state == NextState;

    public abstract MainQuestStateHandlerBase GetStateHandler();
}

/// <param name="GetDirectionTimer">Seconds for which the arrow to Veles is shown.</param>
/// <param name="ArrowHeight">Height of the arrow above his feet, in metres.</param>
public sealed record MainQuestStateSpeakToVelesInfo(string MainQuestState, float GetDirectionTimer, float ArrowHeight)
    : MainQuestStateInfo(MainQuestState)
{
    public override MainQuestStateHandlerBase GetStateHandler() => new SpeakToVelesState(this);
}

/// <param name="InteractDistance">Distance from the temple within which a player can start the fight, in metres.</param>
/// <param name="GetDirectionTimer">Seconds for which the arrow to the temple is shown.</param>
public sealed record MainQuestStateFindTempleInfo(string MainQuestState, float InteractDistance, float GetDirectionTimer)
    : MainQuestStateInfo(MainQuestState)
{
    public override MainQuestStateHandlerBase GetStateHandler() => new FindImpsTempleState(this);
}

/// <param name="ArenaRadius">Radius of the arena around the temple, in metres.</param>
/// <param name="Origin">Where the imps come from, relative to the temple.</param>
/// <param name="FailTime">Seconds for which all players may be away before the fight is lost.</param>
public sealed record MainQuestStateFightImpsInfo(
    string MainQuestState, float ArenaRadius,
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.MobEventNames))] string ImpEventName, Vector3 Origin, float FailTime,
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.MainQuestState))] string FailState) : MainQuestStateInfo(MainQuestState)
{
    public override bool LeadsTo(string state) => state == FailState || base.LeadsTo(state);

    public override MainQuestStateHandlerBase GetStateHandler() => new FightMobsState(this);
}

/// <param name="ImpNpcName">Name of the character who waits at the temple.</param>
public sealed record MainQuestStateWaitForInformationInfo(
    string MainQuestState, [property: SelectiveString(nameof(SelectiveStringTagsContainer.NPCNames))] string ImpNpcName)
    : MainQuestStateInfo(MainQuestState)
{
    public override MainQuestStateHandlerBase GetStateHandler() => new WaitForInformationState(this);
}

public sealed class MainQuestStatesDatabase(IEnumerable<MainQuestStateInfo> entities) : Database<MainQuestStateInfo>(entities);

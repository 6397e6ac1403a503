namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>What those who join later have to know of an avatar; kept in a property of its player.</summary>
internal enum AvatarState
{
    Living = 0,
    Dead = 1,
    Spirit = 2,
}

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>An avatar's state. It is kept in a room property of its player, for players who join later.</summary>
internal enum AvatarState
{
    Living = 0,
    Dead = 1,
    Spirit = 2,
}

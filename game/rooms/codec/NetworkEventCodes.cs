namespace Drelan.Kesh.Global.Network;

/// <summary>Codes of the events that players in a room send each other. <see cref="NetworkTypes"/> has to list who may send them.</summary>
public static class NetworkEventCodes
{
    public const byte SpawnLoot = 1;
    public const byte RoomPropertiesSync = 2;
    public const byte SpawnBoss = 3;
    public const byte SpawnNPC = 4;
    public const byte UpdateNPCLevel = 5;
    public const byte FindNPC = 6;
    public const byte UseBed = 7;
    public const byte FreeBed = 8;
    public const byte NPCFound = 9;
    public const byte LinkBuildings = 10;
    public const byte StoryStep = 11;
    public const byte LeaveRoom = 100;
}

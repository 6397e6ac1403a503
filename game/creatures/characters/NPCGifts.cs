using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>What a character does for a player who has agreed to his offer. Both shared characters and those of the scene use it.</summary>
internal sealed class NPCGifts : ISubBean
{
    private const float CallDistance = 3;

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;

    /// <summary>Gives the local player what he has agreed to.</summary>
    public void Give(NPCState state)
    {
        switch (state.DialogAction)
        {
            case NPCActions.KillPlayer:
                playerManager.KillLocalPlayer();
                break;
            case NPCActions.GiveConsumableItem:
                Hand(state.ConsumableName);
                break;
            case NPCActions.GiveResourceItem:
                Hand(state.ResourceName);
                break;
            case NPCActions.UnlockCraftScheme when state.SchemeName.Length > 0:
                buildingManager.UnlockScheme(state.SchemeName);
                break;
        }
    }

    /// <summary>Lets another character appear beside the caller. Only the host may use it.</summary>
    public void Call(NPCState state, Transform caller, NPCWorldLayer layer)
    {
        if (state.NpcName.Length == 0 || !caller.SceneObject.Engine.Templates.TryFind(state.NpcName, out _))
            return;
        var (sine, cosine) = MathF.SinCos(caller.SceneObject.Engine.Random.NextSingle() * MathF.Tau);
        var place = caller.Position + new System.Numerics.Vector3(cosine, 0, sine) * CallDistance;
        npcManager.SpawnNPC(state.NpcName, place, System.Numerics.Quaternion.Identity,
            PositionId.Of(place.X, place.Z, StableHash.Of(state.NpcName)), layer, 0, null, saveState: true, forced: false);
    }

    /// <summary>Puts an item into the player's bag. If it is full, the item lies at his feet.</summary>
    private void Hand(string item)
    {
        if (item.Length > 0 && databaseManager.GetInfo<IItemInfo>(item) is { } gift)
            inventoryManager.AddToInventoryOrDropAsLoot(gift, 1);
    }
}

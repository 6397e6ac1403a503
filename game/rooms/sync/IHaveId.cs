namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>A record that carries its own id.</summary>
public interface IHaveId<T>
{
    T GetId();

    void SetId(T id);
}

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The parts of a body that clothes and looks cover.</summary>
public enum ModelSubmeshSlot
{
    Hat = 0,
    Body = 10,
    Hands = 20,
    Thigh = 30,
    Knees = 40,
    Shins1 = 50,
    Shins2 = 55,
    Feet = 60,
    Forearm1 = 70,
    Forearm2 = 80,
    Hair = 90,
    Glasses = 100,

    /// <summary>Beard and moustache.</summary>
    FaceVegetation = 110,
    Skin = 120,
}

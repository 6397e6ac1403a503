namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The dashes that the player has left. After using the last one, he has to wait until all are back.</summary>
internal sealed class DashCharges(PlayerMovementConstants constants)
{
    private int dashes = constants.DashMaxCount;
    private double lastDashRecoverTime;
    private bool isNeedFullCharge;

    public bool IsReady => dashes > 0 && !isNeedFullCharge;

    /// <param name="now">Game time in seconds.</param>
    public void Use(double now)
    {
        if (dashes == constants.DashMaxCount)
            lastDashRecoverTime = now;
        isNeedFullCharge = --dashes == 0;
    }

    public void Recover(double now)
    {
        if (now - lastDashRecoverTime <= constants.DashRecoverDelay)
            return;
        lastDashRecoverTime = now;
        dashes = Math.Min(dashes + 1, constants.DashMaxCount);
        isNeedFullCharge &= dashes < constants.DashMaxCount;
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>Looks are chosen before the first game only.</summary>
[Singleton]
public sealed class CustomizationUIController : Component, ICustomizationUIController, IAbsent
{
    public void OpenClose() { }
}

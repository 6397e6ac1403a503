using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Tests.Core.UI;

public class IconTests
{
    [Fact]
    public void Every_record_names_existing_icons()
    {
        Buildings.NamePictures();
        var named =
            from record in ContentDatabases.All.SelectMany(table => table.Records).OfType<IQuestedInfo>()
            from icon in new[] { record.GetIcon(), record.GetMapIcon(), record.GetTrackWidgetIcon(), record.GetInteractIcon() }
            where !string.IsNullOrEmpty(icon) && !Icons.Knows(icon)
            select $"{((IInfo)record).GetName()}: {icon}";
        Faults.None(named.Distinct());
    }
}

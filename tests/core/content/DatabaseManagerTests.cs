using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Tests.Core.Content;

public sealed class DatabaseManagerTests
{
    private record Weapon(string Name) : IInfo
    {
        public string GetName() => Name;
    }

    private sealed record Tool(string Name) : Weapon(Name);

    private sealed record Pet(string Name) : IInfo
    {
        public string GetName() => Name;
    }

    private sealed class Table<T>(params T[] entities) : Database<T>(entities) where T : class, IInfo;

    private static readonly Database[] Content =
    [
        new Table<Weapon>(new Weapon("Sword"), new Weapon("Mace")),
        new Table<Pet>(),
        new Table<Pet>(new Pet("Cat")),
        new Table<Tool>(new Tool("Axe")),
    ];

    [Fact]
    public void Records_are_found_by_name_and_type()
    {
        using var game = TestGame.WithBeans(o => o.With<DatabaseManager>(manager => manager.Databases = Content));
        var manager = game.Bean<IDatabaseManager>();

        Assert.Equal(["Sword", "Mace", "Axe"], manager.GetAllInfoByType<Weapon>().Select(weapon => weapon.Name));
        Assert.Equal("Axe", manager.GetInfo<Weapon>("Axe")?.Name);
        Assert.True(manager.IsInfoType("Axe", typeof(Weapon)));
        Assert.False(manager.IsInfoType("Cat", typeof(Weapon)));
        Assert.False(manager.IsInfoType("axe", typeof(Weapon)));
        Assert.False(manager.ContainsInfo("axe"));
    }

    [Fact]
    public void Requests_for_missing_records_or_wrong_types_are_logged()
    {
        using var game = TestGame.WithBeans(o => o.With<DatabaseManager>(manager => manager.Databases = Content));
        var manager = game.Bean<IDatabaseManager>();

        Assert.Null(manager.GetInfo<Weapon>("Spear"));
        Assert.Null(manager.GetInfo<Tool>("Sword"));
        Assert.Equal(
            [
                "[Spear] not found", "Not found name=[Spear]",
                $"InvalidCastException name=[Sword] class=[{typeof(Weapon).FullName}] to class=[{typeof(Tool).FullName}]",
            ],
            game.TakeErrors());
    }

    [Fact]
    public void A_duplicate_record_name_stops_the_start()
    {
        using var game = TestGame.WithBeans(o => o
            .With<DatabaseManager>(manager => manager.Databases = [.. Content, new Table<Pet>(new Pet("Mace"), new Pet("Dog"))]));

        Assert.Equal(
            $"Duplicate name key [Mace] in types [{typeof(Weapon).FullName}] and [{typeof(Pet).FullName}]", game.TakeErrors()[0]);
        Assert.False(game.Bean<IDatabaseManager>().ContainsInfo("Dog"));
    }
}

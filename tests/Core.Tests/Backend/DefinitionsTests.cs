using Corvane.Common.Ads;
using Definitions.Game;
using SQLite;

namespace Hollowmere.CoreTests.Backend;

/// <summary>
/// Tests the shipped definitions with a few additional rows. Rows find each other through the store that was created last, so these tests
/// run alone.
/// </summary>
public sealed class DefinitionsTests : IDisposable
{
    const string Rows = """
        DELETE FROM rails_unlock;
        INSERT INTO rails_unlock VALUES (1, 1, 0), (5, 2, 0), (10, 3, 1);
        INSERT INTO offer_temporary_dispatcher (id, dispatcher_id, ordering) VALUES (901, 900, 3), (902, 900, 1), (903, 900, 2), (904, 9, 0);
        INSERT INTO game_settings VALUES ('t', 'whole', ' 12 '), ('t', 'part', '1.5'), ('t', 'empty', ''), ('t', 'list', '[1,2]'), ('t', 'day', '2026-05-01T12:00:00Z');
        INSERT INTO rarity VALUES (91, 's', 'l', 'n', '#000000', '', '#112233', ''), (92, 's', 'l', 'n', 'soot', NULL, NULL, '{"TopLeft":{"r":1,"g":0,"b":0,"a":1}}');
        INSERT INTO contractor VALUES (91, 'portraits/big/miner', 'n', 'miner'), (92, NULL, 'n', '');
        INSERT INTO dialogue VALUES (91, 0);
        INSERT INTO dialogue_step (dialogue_id, step, text_loca_key) VALUES (91, 3, 'c'), (91, 1, 'a'), (91, 2, 'b');
        INSERT INTO info (id, header_loca_key, badge_sprite_ids, next_id, prev_id) VALUES (91, 'h', 'Big;Small', 92, 0), (92, 'h', NULL, 0, 91);
        INSERT INTO presentation_data (id, info) VALUES (91, '{"Info":[{"Tab":"shop","Id":12},{"Tab":"Hub","Id":13}]}');
        INSERT INTO video_reward (id, fake_reward_error_codes) VALUES (91, '2;4'), (92, '');
        INSERT INTO notification (id, title_loca_key, text_loca_key, text_loca_keys) VALUES (91, 'title', 'text', 'a;b')
        """;

    static readonly string Folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;

    readonly IDefinitions _before = Context.Now;
    readonly string _path = Path.Combine(Folder, $"{Guid.NewGuid()}.sqlite");

    public DefinitionsTests()
    {
        File.Copy(BuiltContent.Definitions, _path);
        using var connection = new SQLiteConnection(_path);
        foreach (string statement in Rows.Split(";\n")) connection.Execute(statement);
    }

    /// <summary>Gives access to the store that the rows use.</summary>
    abstract class Context : DefinitionBase
    {
        public static IDefinitions Now => Definitions;
        public static void Set(IDefinitions store) => Inject(store, Parser);
    }

    [Table("no_such_table")]
    sealed class Missing : DefinitionBase, ISingleKeyDefinition
    {
        public int Key => 0;
    }

    public void Dispose()
    {
        Context.Set(_before);
        File.Delete(_path);
    }

    [Fact]
    public void Every_row_class_names_a_table_and_columns_that_exist()
    {
        using var connection = new SQLiteConnection(_path, SQLiteOpenFlags.ReadOnly);
        var classes = typeof(DefinitionBase).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(DefinitionBase)) && !type.IsAbstract).ToList();
        Assert.NotEmpty(classes);
        foreach (var mapping in classes.Select(type => connection.GetMapping(type)))
        {
            var columns = connection.GetTableInfo(mapping.TableName).Select(column => column.Name);
            Assert.Empty(mapping.Columns.Select(column => column.Name).Except(columns)
                .Select(column => $"{mapping.MappedType.Name}: {mapping.TableName}.{column}"));
        }
    }

    [Fact]
    public void Rows_are_shared_by_key_and_new_in_lists()
    {
        using var store = new GameDefinitions("7", _path);
        Assert.Same(store.Get<RarityDefinition>(91), store.Find<RarityDefinition>(91));
        Assert.NotSame(store.Get<RarityDefinition>()![0], store.Get<RarityDefinition>()![0]);
        Assert.Null(store.Find<RarityDefinition>(7777));
        Assert.Equal("Definition 'Definitions.RarityDefinition' with key=7777 not found!",
            Assert.Throws<DefinitionNotFoundException>(() => store.Get<RarityDefinition>(7777)).Message);

        string injection = "x' OR '1'='1";
        Assert.Empty(store.Get<GameSettingDefinition>(setting => setting.Module == injection)!);
        Assert.Null(store.Get<Missing>());
        Assert.Throws<SQLiteException>(() => store.Find<Missing>(1));
    }

    [Fact]
    public void Questions_that_need_more_than_a_key()
    {
        using var store = new GameDefinitions("7", _path);
        Assert.Equal([902, 903, 901], store.GetOfferTemporaryDispatcherDefinitions(900)!.Select(offer => offer.Id));
        Assert.Equal([1, 1, 2, 3], new[] { 0, 1, 7, 99 }.Select(store.GetPlayerStationUnlockedRailsCount));
        Assert.Equal([1, 5, 10], new[] { 0, 1, 2 }.Select(store.GetPlayerStationRailUnlockLevelByRailIndex));
        Assert.Equal([10, 5], new[] { 0, 7 }.Select(level => store.GetPlayerStationUnlockedRailsPerLevel(level).Level));
    }

    [Fact]
    public void A_setting_that_is_missing_or_wrong_gives_the_reader_its_own_default()
    {
        using var store = new GameDefinitions("7", _path);
        GameSettingDefinition Setting(string key) => store.GetSetting("t", key);

        Assert.Equal([12, 30, 30, 30], new[] { "whole", "part", "empty", "missing" }.Select(key => Setting(key).Get(30)));
        Assert.Equal((1.5f, TimeSpan.FromSeconds(1.5)), (Setting("part"), Setting("part").Get(TimeSpan.Zero)));
        Assert.Equal((0, DateTime.MinValue, "none"), ((int)Setting("missing"), (DateTime)Setting("missing"), Setting("empty").Get("none")));
        Assert.Equal(
            (new DateTime(2026, 5, 1, 12, 0, 0), DateTimeKind.Utc),
            (Setting("day").Get(default(DateTime)), Setting("day").Get(default(DateTime)).Kind));
        Assert.Equal([1, 2], Setting("list").Get<List<int>>([]));
        Assert.Equal([3], Setting("empty").Get<List<int>>([3]));
    }

    [Fact]
    public void Rows_know_what_their_columns_mean()
    {
        using var store = new GameDefinitions("7", _path);
        var (plain, broken) = (store.Get<RarityDefinition>(91), store.Get<RarityDefinition>(92));
        Assert.Equal((Color.Black, Color.Lerp(Color.Black, Color.White, 0.4f), new Color32(0x11, 0x22, 0x33, 0xFF)),
            (plain.UiBackgroundColor, plain.UiLighterColor, (Color32)plain.UiDarkerColor));
        Assert.Equal(new(Color.Black), plain.BackgroundGradient);
        Assert.Equal((Color.White, 1f), (broken.UiBackgroundColor, broken.BackgroundGradient.TopLeft.R));

        Assert.Equal(
            ("contractor/miner_SkeletonData", "contractor/miner"),
            (store.Get<ContractorDefinition>(91).Skeleton, store.Get<ContractorDefinition>(91).PreviewSpriteId));
        Assert.Equal(
            (null, "contractor/"), (store.Get<ContractorDefinition>(92).Skeleton, store.Get<ContractorDefinition>(92).PreviewSpriteId));
        Assert.Equal(["a", "b", "c"], store.Get<DialogueDefinition>(91).Steps.Select(step => step.TextLocaKey));

        var page = store.Get<InfoDefinition>(91);
        Assert.Equal(["big", "small"], page.BadgeSprites);
        Assert.Equal((page, false, true), (page.Next!.Previous, page.IsTextOnly(), page.Next.IsTextOnly()));
        Assert.Null(page.Previous);

        Assert.Equal([12, 12, 0, 0], new[] { "shop", "Shop", "Hub", "map" }.Select(store.Get<PresentationDataDefinition>(91).GetInfo));
        Assert.Equal(
            [true, false, true, false, true], Enum.GetValues<AdFailReason>().Select(store.Get<VideoRewardDefinition>(91).RewardWhenFailed));
        Assert.False(store.Get<VideoRewardDefinition>(92).RewardWhenFailed(AdFailReason.Unknown));
        Assert.Equal(
            ["title", "a", "b"],
            store.Get<NotificationDefinition>(91).TitleLocaKeys.Concat(store.Get<NotificationDefinition>(91).TextLocaKeys));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("half")]
    [InlineData("page")]
    public void A_file_that_is_no_whole_database_is_refused_and_the_store_before_stays(string fault)
    {
        using var store = new GameDefinitions("7", _path);
        string path = Path.Combine(Folder, fault);
        if (fault == "half") AtomicFile.Write(path, File.ReadAllBytes(_path).AsSpan(0, 40_000));
        if (fault == "page") AtomicFile.Write(path, "<html>Log in to this network!</html>");

        Assert.Throws<SQLiteException>(() => new GameDefinitions("8", path));
        Assert.Same(store, Context.Now);
    }

    [Fact]
    public void Lists_in_columns()
    {
        Assert.Equal([1, -2, 3], DefinitionUtils.ParseInts("1; -2 ;3", ';'));
        Assert.Equal(["a", "", "b", ""], DefinitionUtils.ParseStrings("a;;b;", ';'));
        Assert.Empty(DefinitionUtils.ParseInts(null, ';'));
        Assert.Equal(
            "Parsing ints failed! Source: [1;;2].", Assert.Throws<Exception>(() => DefinitionUtils.ParseInts("1;;2", ';')).Message);
        Assert.Equal([new Article(1, 10), new Article(2, 20)], DefinitionUtils.ParseArticles([1, 2], [10, 20, 30]));
        Assert.Equal(
            "power 7",
            string.Join(',', DefinitionUtils.ParseJobRequirements(["power;7;x", "none"]).Select(asked => $"{asked.Type} {asked.Value}")));
        Assert.Equal(
            "Value was not of type int!", Assert.Throws<Exception>(() => DefinitionUtils.ParseJobRequirements(["power;much"])).Message);

        Assert.True(ItemUtils.Contains(RewardContent.All, ItemCategory.Train));
        Assert.True(ItemUtils.Contains(RewardContent.Train | RewardContent.Boost, ItemCategory.Train));
        Assert.False(ItemUtils.Contains(RewardContent.Article | RewardContent.Boost, ItemCategory.Train));
        Assert.False(ItemUtils.Contains(RewardContent.Train, ItemCategory.None));
    }
}

using System.Globalization;
using SemaphoreSlim = Corvane.Common.Async.SemaphoreSlim;

namespace Hollowmere.CoreTests;

public sealed class PlatformTests
{
    class Wagon { int _load = 1; public int Load => _load; }
    sealed class TankWagon : Wagon { int _load = 2; public int Tank => _load; }

    [Fact]
    public void Fields_are_found_from_the_root_class_on()
    {
        var wagon = new TankWagon();
        Assert.Equal(typeof(Wagon), ReflectionUtils.GetField(wagon, "_load")!.DeclaringType);
        Assert.Equal([1, 2], ReflectionUtils.GetAllFields(wagon, field => field.Name == "_load").Select(field => field.GetValue(wagon)));
        Assert.NotNull(ReflectionUtils.GetProperty(wagon, "Load"));
        Assert.NotNull(ReflectionUtils.GetMethod(wagon, "get_Load"));
    }

    [Theory]
    [InlineData(typeof(uint), typeof(long), true)]
    [InlineData(typeof(int), typeof(uint), false)]
    [InlineData(typeof(int), typeof(int), false)]
    [InlineData(typeof(float), typeof(decimal), false)]
    public void Numbers_widen(Type source, Type target, bool widens) => Assert.Equal(widens, source.IsImplicitlyAssignableFrom(target));

    [Fact]
    public void Generated_constants_are_named_after_their_values() =>
        Assert.Contains("public const string U_I_OPEN = \"UIOpen\";", ConstCollectionGenerator.Generate("Audio", ["UIOpen"]));

    [Theory]
    [InlineData("de-AT", "AT")]
    [InlineData("zh-Hans", null)]
    [InlineData("", null)]
    public void A_machine_may_name_no_country(string culture, string? country)
    {
        var own = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        string? found = Locale.CountryCode;
        CultureInfo.CurrentCulture = own;
        Assert.Equal(country, found);
    }

    [Fact]
    public async Task Checksums_are_the_same_on_both_roads()
    {
        string path = Path.GetTempFileName();
        var cancellation = TestContext.Current.CancellationToken;
        Assert.Equal("da39a3ee5e6b4b0d3255bfef95601890afd80709", FileUtils.SHA1Checksum(path));
        await File.WriteAllTextAsync(path, "rails", cancellation);
        Assert.Equal(FileUtils.SHA1Checksum(path), await FileUtils.SHA1ChecksumAsync(path, cancellation));
        File.Delete(path);
        Assert.Null(FileUtils.SHA1Checksum(path));
    }

    [Fact]
    public async Task A_semaphore_is_taken_when_it_is_free()
    {
        var cancellation = TestContext.Current.CancellationToken;
        var semaphore = new SemaphoreSlim(1);
        Assert.True(semaphore.WaitAsync(cancellation).IsCompleted);
        Assert.False(await semaphore.WaitAsync(20, cancellation));
        var waiting = semaphore.WaitAsync(cancellation);
        Assert.False(waiting.IsCompleted);
        semaphore.Release();
        Assert.True(await waiting);
        semaphore.Release();
        semaphore.Release();
        Assert.Equal(1, semaphore.CurrentCount);
        await semaphore.WaitAsync(cancellation);
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => semaphore.WaitAsync(new CancellationToken(canceled: true)));
    }

    [Fact]
    public void States_are_left_and_entered()
    {
        var machine = new StateMachineSimple();
        List<string> heard = [];
        machine.OnStateChanged += id => heard.Add($"now {id}");
        machine.MapState(Load, delta => heard.Add($"load {delta}"), () => heard.Add("load ends"));
        machine.MapState(Play);
        machine.SwitchToState(Load);
        machine.Update(2);
        machine.SwitchToState(Play);
        machine.Update(3);
        Assert.Equal(["now 0", "load", "load 2", "load ends", "now 1", "play"], heard);
        Assert.Throws<KeyNotFoundException>(() => machine.SwitchToState(Other));
        Assert.Equal(Play, machine.GetCurrentState());

        void Load() => heard.Add("load");
        void Play() => heard.Add("play");
        void Other() => heard.Add("other");
    }
}

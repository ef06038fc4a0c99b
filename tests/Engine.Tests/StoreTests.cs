/*
 * Checks that preferences and secrets outlive the game, and that blocked, damaged or lost files
 * never stop it. A test gets a temporary folder of its own, and Start opens one game after another
 * on the same data in it, as a player's starts would. Save and Saved write and read one value in
 * each store, so a result shows both at once. The problems of all starts gather in one list.
 */
namespace Engine.Tests;

public sealed class StoreTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly List<string> _problems = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The host's settings are made anew for each game, so the folder and the problem handler must
    /// be set again after every start.
    /// </summary>
    HeadlessGame Start()
    {
        var game = Headless.Start("");
        Host.Current.DataFolder = Path.Combine(_folder, "data");
        Host.Problem = (text, _) => _problems.Add(text);
        return game;
    }

    [Fact]
    public void Preferences_and_secrets_outlive_the_game()
    {
        using (Start())
        {
            Preferences.Set("volume", 0.5f);
            // JSON has no number for NaN, and this value must not keep the others from being
            // saved.
            Preferences.Set("broken", float.NaN);
            Preferences.Set("visits", int.MaxValue);
            Preferences.Set("name", "Ágnes \"the\" builder");
            Preferences.Set("old", 1);
            Preferences.Delete("old");
            Vault.Set("token", "a secret");
        }
        // Nothing was saved by hand above, so the end of the first game must have written the
        // values.
        using (Start())
        {
            Assert.Equal(
                (0.5f, int.MaxValue, "Ágnes \"the\" builder"),
                (Preferences.Get("volume", 1f), Preferences.Get("visits", 0), Preferences.Get("name")));
            // A deleted key and a text asked for as a number both give the caller's fallback.
            Assert.Equal((7, 7f, false), (Preferences.Get("old", 7), Preferences.Get("name", 7f), Preferences.Has("old")));
            Assert.Equal("a secret", Vault.Get("token"));
        }
        Assert.DoesNotContain(
            Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories), file => File.ReadAllText(file).Contains("a secret"));
    }

    [Fact]
    public void A_disk_that_takes_nothing_costs_no_game()
    {
        // A folder that isn't empty stands where each file would go, so the file can't be written
        // or put in its place. The values must then hold in memory.
        foreach (string file in new[] { "preferences.json", "vault", "vault.key" })
            Directory.CreateDirectory(Path.Combine(_folder, "data", file, "in the way"));
        using var game = Start();
        Preferences.Set("volume", 2);
        Vault.Set("token", "new");
        Preferences.Save();
        Assert.Equal((2, "new"), (Preferences.Get("volume", 1), Vault.Get("token")));
        // Failed attempts must not leave their half-way files behind.
        Assert.Empty(Directory.EnumerateFiles(Device.DataFolder, "*.new"));
    }

    [Theory]
    [InlineData("preferences.json", "{ \"volume\":")]
    [InlineData("preferences.json", "null")]
    [InlineData("preferences.json", "{ \"volume\": 5, \"volume\": 6 }")]
    [InlineData("vault", "short")]
    [InlineData("vault", "long enough to be taken for a nonce and a tag")]
    [InlineData("preferences.json", null)]
    [InlineData("vault", null)]
    public void A_damaged_or_lost_file_costs_nothing(string file, string? text)
    {
        // The first game writes good files, and only after its end is one of them spoilt or, when
        // the text is null, deleted.
        using (Start()) Save();
        string path = Path.Combine(_folder, "data", file);
        if (text == null) File.Delete(path);
        else AtomicFile.Write(path, text);
        // Two starts, but only one problem in the list afterwards: the first start has to mend
        // what it finds, or the second would complain again.
        for (int start = 0; start < 2; start++)
        {
            using (Start()) Assert.Equal((2, "new"), Saved());
        }
        Assert.Contains(text == null ? "is gone" : "is damaged", Assert.Single(_problems));
    }

    [Fact]
    public void When_all_files_are_damaged_they_start_anew()
    {
        using (Start()) Save();
        // Spoils whatever lies in the folder, so nothing is left to restore from and the fallbacks
        // 1 and null come back. Saving must still work after that.
        foreach (string file in Directory.GetFiles(Path.Combine(_folder, "data"))) AtomicFile.Write(file, "?");
        using (Start())
        {
            Assert.Equal((1, null), Saved());
            Save();
        }
        using (Start()) Assert.Equal((2, "new"), Saved());
    }

    static void Save()
    {
        Preferences.Set("volume", 2);
        Vault.Set("token", "new");
    }

    /// <summary>
    /// The fallback of 1 differs from the saved 2, so a lost value can't pass for a kept one.
    /// </summary>
    static (int, string?) Saved() => (Preferences.Get("volume", 1), Vault.Get("token"));
}

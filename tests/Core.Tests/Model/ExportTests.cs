/*
 * Round-trips recorded session data: one game is built from the files of the record folder, each
 * model exports its state, and the JSON must equal the model's own file. The cases come from the
 * model types and not from the files, so a model without a record fails with the name of the file
 * to add.
 */
using Newtonsoft.Json.Linq;

namespace Hollowmere.CoreTests.Model;

/// <summary>Checks that a model exports what it was built from. For a new model, only add its record to the folder Records.</summary>
public sealed class ExportTests
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Model/Records");

    /// <summary>
    /// Built on first use and shared by the cases, so a record that can't be read fails every case
    /// that gets this far.
    /// </summary>
    static readonly Lazy<TestGame> Game = new(() => new TestGame([.. RecordedNames().Select(name => (name, Read(name)))]));

    public static TheoryData<string> DataNames => [.. ModelOrder.ModelsOf(TestGame.Core).Select(NameOf)];

    [Theory]
    [MemberData(nameof(DataNames))]
    public void A_model_exports_the_record_that_it_was_built_from(string dataName)
    {
        Assert.True(File.Exists(PathOf(dataName)), $"Add a full record: Model/Records/{dataName}.json");
        var model = Game.Value.Model.Models.Single(model => NameOf(model.GetType()) == dataName);

        var exported = JsonConvert.SerializeObject(model.Export(), Formatting.Indented, BackendFacade.JsonSerializerSettings);

        Assert.Equal(Normalize(File.ReadAllText(PathOf(dataName))), Normalize(exported));
    }

    /// <summary>
    /// Dates stay plain strings, so a changed date format counts as a difference. Whitespace does
    /// not, since both sides are printed anew.
    /// </summary>
    static string Normalize(string json) =>
        JsonConvert.DeserializeObject<JToken>(json, new JsonSerializerSettings { DateParseHandling = DateParseHandling.None })!.ToString();

    static object Read(string dataName) => TestGame.ReadRecord(dataName, File.ReadAllText(PathOf(dataName)))!;

    static IEnumerable<string> RecordedNames() => Directory.GetFiles(Folder).Select(path => Path.GetFileNameWithoutExtension(path));

    static string PathOf(string dataName) => Path.Combine(Folder, dataName + ".json");

    static string NameOf(Type model) => model.GetCustomAttribute<ModelAttribute>()!.DataName;
}

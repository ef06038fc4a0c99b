namespace Hollowmere.Models.Session;

public sealed class AbTestsSessionData
{
    public List<AbTestSessionData> AbTests { get; set; } = [];
}

public sealed class AbTestSessionData
{
    public string Category { get; set; } = "";
    public int Version { get; set; }
}

public interface IAbTestModel : IReadOnlyModel
{
    /// <summary>Versions by the name of the test.</summary>
    IReadOnlyDictionary<string, int> AbTests { get; }

    /// <summary>-1 when the player takes no part in the test.</summary>
    int GetVersion(string category);
}

/// <summary>The variants of the game that the player sees.</summary>
[Model("ab_test")]
public sealed class AbTestModel : ModelBase<AbTestsSessionData>, IAbTestModel
{
    const int NoVersion = -1;

    readonly Dictionary<string, int> _versions = [];

    public IReadOnlyDictionary<string, int> AbTests => _versions;

    protected override void Init(AbTestsSessionData? initialData)
    {
        foreach (var test in initialData?.AbTests ?? []) _versions[test.Category] = test.Version;
    }

    public override AbTestsSessionData Export() => new()
    {
        AbTests =
        [
            .. _versions.OrderBy(test => test.Key, StringComparer.Ordinal)
                .Select(test => new AbTestSessionData { Category = test.Key, Version = test.Value })
        ]
    };

    public int GetVersion(string category) => _versions.GetValueOrDefault(category, NoVersion);
}

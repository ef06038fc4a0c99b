namespace Hollowmere.Models.Adverts;

public sealed class AdSettingSessionData
{
    public string? SegmentName { get; set; }
    public List<Param> CustomParams { get; set; } = [];
}

public sealed record Param(string Key, string Value);

public interface IAdSettingModel : IReadOnlyModel
{
    string? SegmentName { get; }
    IReadOnlyList<Param> CustomParams { get; }
}

/// <summary>The segment to which the player belongs. It determines which adverts the player sees.</summary>
[Model("ad_setting")]
public sealed class AdSettingModel : ModelBase<AdSettingSessionData>, IAdSettingModel
{
    public string? SegmentName { get; private set; }
    public IReadOnlyList<Param> CustomParams { get; private set; } = [];

    protected override void Init(AdSettingSessionData? initialData) =>
        (SegmentName, CustomParams) = (initialData?.SegmentName, initialData?.CustomParams ?? []);

    public override AdSettingSessionData Export() => new() { SegmentName = SegmentName, CustomParams = [.. CustomParams] };
}

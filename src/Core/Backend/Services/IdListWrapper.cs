namespace Hollowmere.Backend;

public sealed class IdListWrapper
{
    public List<string>? Ids { get; set; }
}

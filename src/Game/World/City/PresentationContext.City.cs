namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public CityPresenter City => GetManager<CityPresenter>()!;
}

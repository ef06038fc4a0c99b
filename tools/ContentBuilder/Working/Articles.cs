namespace ContentBuilder.Working;

/// <summary>The numbers of the articles that the code knows.</summary>
static class Articles
{
    public const int Experience = 1, Gems = 2, Gold = 3, Keys = 4, CommonParts = 6, Population = 15, Free = 17, CityPlans = 50;
}

namespace ContentBuilder.Checks;

/// <summary>Runs all checks of how finished rows fit together. What a single cell may hold is written in the schema.</summary>
static class AllChecks
{
    static readonly Action<GameContent>[] Checks =
    [
        RewardChecks.NameRows, NamedRows.AreThere, NamedRows.StayFree, NamedRows.SoundsAreThere,
        GoodsChecks.HaveASource, GoodsChecks.OpenBeforeTheirProducts, GoodsChecks.NeverGetDearer,
        GoodsChecks.CostNoLessThanSkipping, GoodsChecks.FitTheWarehouse,
        JobChecks.AskForWhatIsThere, JobChecks.HaveATrain, JobChecks.PayFairly, JobChecks.CanBeExchanged, JobChecks.BeginQuickly,
        StoryChecks.UnlocksHaveATrigger, StoryChecks.NoPlaceWaitsForItself, StoryChecks.ChaptersAreWhole,
        LevelChecks.Rise, LevelChecks.GiveTrainsPower, LevelChecks.MakeTrainsStronger, LevelChecks.KeepGemsDear,
        BoostChecks.HaveAnEffect, MarketChecks.MakeNobodyRich, MarketChecks.DrawsHaveWeights, MarketChecks.BoxesAlwaysHoldSomething,
        RegionChecks.CountUp, RegionChecks.AreWhole, RegionChecks.HaveABoxWhenLeft,
        ArtChecks.RowsShowArt, ArtChecks.ListsAreRight,
        TextChecks.RowsHaveTheirTexts, TextChecks.StartHasItsTexts, TextChecks.TutorialsSpeak,
        TextChecks.CodeHasItsTexts, TextChecks.ArgumentsAreNamed, TextChecks.NoneIsIdle,
    ];

    public static void Run(GameContent game)
    {
        foreach (var check in Checks) check(game);
    }
}

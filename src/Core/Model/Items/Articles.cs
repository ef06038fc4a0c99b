namespace Hollowmere.Models;

/// <summary>The articles that code knows by name. All others are content.</summary>
public static class Articles
{
    public const int Xp = 1;
    public const int Gems = 2;
    public const int Gold = 3;
    public const int Keys = 4;
    public const int GuildTrainPart = 5;
    public const int CommonTrainPart = 6;
    public const int RareTrainPart = 7;
    public const int EpicTrainPart = 8;
    public const int LegendaryTrainPart = 9;
    public const int LegacyBlueCityPlans = 10;
    public const int LegacyYellowCityPlans = 11;
    public const int LegacyRedCityPlans = 12;
    public const int Gift = 14;
    public const int Population = 15;

    /// <summary>Marks a price that is paid by watching a video; never in stock.</summary>
    public const int VideoReward = 16;

    /// <summary>Marks a price of nothing; never in stock.</summary>
    public const int Free = 17;

    public const int ShipTicket = 18;
    public const int OrvelId = 21;
    public const int EventPoint = 33;
    public const int MiniEventPoint = 38;
    public const int OrvelCoins = 42;
    public const int CommonTrain = 46;
    public const int RareTrain = 47;
    public const int EpicTrain = 48;
    public const int LegendaryTrain = 49;
    public const int BlueCityPlans = 50;
    public const int YellowCityPlans = 51;
    public const int RedCityPlans = 52;
    public const int TrainTrisCurrency = 12902;

    /// <summary>The currency of all event markets.</summary>
    public const int FairTokens = 25000;
    public const int Laurels = 26003;
    public const int GuildCoin = 100000;
    public const int GuildBucks = 100002;
    public const int SeasonPoints = 100003;
}

public static class ArticleCategory
{
    /// <summary>Takes no room in the warehouse.</summary>
    public const int Special = 1;

    public const int RawMaterial = 2;
    public const int Product = 3;
}

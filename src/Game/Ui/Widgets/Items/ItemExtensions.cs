namespace Hollowmere.Ui;

/// <summary>What views need to know about something that a reward holds.</summary>
public static class ItemExtensions
{
    public static ItemVisualData GetVisuals(this Item item, PresentationContext context) =>
        context.GetManager<ItemPresenter>()!.GetVisuals(item);

    /// <summary>Gives a field the colours that stand behind the article's picture.</summary>
    public static void ShowGround(this Image field, int articleId, PresentationContext context)
    {
        var ground = context.Definitions.Get<ArticleDefinition>(articleId).BackgroundGradient;
        (field.Color, field.Bottom) = (ground.TopLeft, ground.BottomLeft);
    }

    public static bool HasPopulation(this Item item, PresentationContext context) => item.Id switch
    {
        ItemCategory.CityBuilding => true,
        ItemCategory.UnlockedContent =>
            context.Definitions.Get<UnlockedContentDefinition>(item.Value).ContentCategory == UnlockedContentCategory.CityBuilding,
        _ => false,
    };

    /// <summary>Shows each item in an image of its own. Images that are left over are hidden.</summary>
    public static void SetRewardVisuals(Image[] images, Reward reward, bool includeArticles, PresentationContext context)
    {
        for (int i = 0; i < images.Length; i++)
        {
            if (i >= reward.Count)
            {
                images[i].SetActive(false);
                continue;
            }
            if (reward[i].Id == ItemCategory.Article && !includeArticles) continue;
            images[i].SetActive(true);
            context.Assets.LoadSprite(images[i], reward[i].GetVisuals(context).SpriteId);
        }
    }

    /// <summary>Finds the train that the item is, or that comes in it if the item is a container.</summary>
    public static bool TryGetTrain(this Item item, PresentationContext context, out TrainDefinition? trainDef)
    {
        trainDef = item.Id switch
        {
            ItemCategory.Container =>
                context.Definitions.Find<TrainDefinition>(context.Definitions.Get<ContainerDefinition>(item.Value).TrainId),
            ItemCategory.Train => context.Definitions.Get<TrainDefinition>(item.Value),
            _ => null,
        };
        return trainDef != null;
    }

    /// <summary>Returns the item with the amount that the player will really get, with boosts.</summary>
    public static Item GetBoostedValue(this Item item, PresentationContext context, out bool isBoosted)
    {
        isBoosted = false;
        if (item.Id != ItemCategory.Article) return item;
        isBoosted = ArticleUtils.IsBoosted(context.GameModel, item.Value);
        return new Item(item, (item.Amount * ArticleUtils.GetMultiplier(context.GameModel, item.Value)).CeilToInt(), item.Weight);
    }

    public static bool TryShowTrain(this Item item, PresentationContext context, Action? onTurntableClosed)
    {
        if (!item.TryGetTrain(context, out var train)) return false;
        int? capacity = item.Id == ItemCategory.Container
            && context.Definitions.Get<ContainerDefinition>(item.Value).Power is > 0 and var promised ? promised : null;
        context.ScreenNavigator.NavigateToTrainView(train!, capacity, onTurntableClosed);
        return true;
    }
}

namespace Hollowmere.Models.Warehouse;

/// <param name="Context">Where in the game the player was asked. Only the backend reads it.</param>
public readonly record struct PurchaseArticleForGemsInput(int ArticleId, int Amount, string? Context) : ICommandInputData;

[Command("Warehouse:PurchaseArticleForGems")]
public sealed class PurchaseArticleForGemsCommand : CommandBase<GameModelContext, PurchaseArticleForGemsInput>
{
    protected override ICommandOutputData? Execute(PurchaseArticleForGemsInput input)
    {
        var warehouse = Context.Get<WarehouseModel>();
        var held = warehouse.GetArticle(input.ArticleId)?.Amount ?? 0;
        var missing = warehouse.GetMissingPurchasableArticles(new Article(input.ArticleId, input.Amount + held));
        if (missing is not { IsValid: true, GemPrice: var price } || !warehouse.HasEnough(price)) return null;

        warehouse.Add(new Article(input.ArticleId, input.Amount));
        warehouse.Remove(price);
        return CommandOutput.Server;
    }
}

namespace Hollowmere.Models.Warehouse;

public readonly record struct SellArticleInput(int ArticleId, int Amount) : ICommandInputData;

/// <summary>Throws stock away to make room; nothing is paid for it.</summary>
[Command("Warehouse:RemoveArticle")]
public sealed class SellArticle : CommandBase<GameModelContext, SellArticleInput>
{
    protected override ValidationResult Validate(SellArticleInput input)
    {
        if (Context.Get<WarehouseModel>().GetAmount(input.ArticleId) < input.Amount) return Fail(WarehouseErrors.NotEnoughMaterials);
        return input.Amount < 1 ? Fail(WarehouseErrors.CannotRemoveNegativeAmount) : Pass();
    }

    protected override ICommandOutputData Execute(SellArticleInput input)
    {
        Context.Get<WarehouseModel>().Remove(new Article(input.ArticleId, input.Amount));
        return CommandOutput.Server;
    }
}

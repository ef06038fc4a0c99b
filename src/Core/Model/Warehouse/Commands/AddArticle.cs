namespace Hollowmere.Models.Warehouse;

public readonly record struct AddArticleInput(int ArticleId, int Amount) : ICommandInputData;

/// <summary>Gives any article, in development builds only.</summary>
[Command("Warehouse:AddArticle")]
public sealed class AddArticle : CommandBase<GameModelContext, AddArticleInput>
{
    const int NotInDevelopment = 10;

    protected override ValidationResult Validate(AddArticleInput input) =>
        Context.Environment.IsDevelopment ? Pass() : Fail(NotInDevelopment);

    protected override ICommandOutputData Execute(AddArticleInput input)
    {
        Context.Get<WarehouseModel>().Add(new Article(input.ArticleId, input.Amount));
        return CommandOutput.Server;
    }
}

namespace Hollowmere.Models.Warehouse;

public sealed class ArticleReturnedData : ICommandData
{
    public int Id { get; set; }
    public int Amount { get; set; }
}

[BackendCommand("Article:ReturnToWarehouse")]
public sealed class ArticleReturned : BackendCommandBase<GameModelContext, ArticleReturnedData>
{
    protected override void Execute(ArticleReturnedData data) => Context.Get<WarehouseModel>().Add(new Article(data.Id, data.Amount));
}

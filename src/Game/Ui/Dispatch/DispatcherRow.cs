namespace Hollowmere.Ui;

/// <summary>All dispatchers of a kind side by side, and how many of them are free.</summary>
public sealed class DispatcherRow : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _titleText = null!, _countText = null!;

    /// <summary>The figure for one dispatcher: their portrait or, without a picture, only a bar.</summary>
    [Wire] Image _figurePrefab = null!;
    [Wire] DispatcherIndicatorSettings _settings = null!;
    [Wire] UiRect _figuresParent = null!;
    [Wire] Color _freeColor = Color.White, _busyColor;

    /// <returns>How many are free.</returns>
    public int Show(int contentCategory)
    {
        int all = Context.Dispatchers.CountAll(contentCategory);
        int free = all - Context.GetModel<ITrainModel>().CountEnRoute(contentCategory);
        _titleText.Value = (contentCategory == ContentCategory.Guild ? "dispatch.guild_dispatchers" : "dispatch.dispatchers").Translate();
        _countText.Value = "dispatch.free".Translate(free, all);
        int hired = Context.GetModel<IDispatcherModel>().GetTemporarySlots(contentCategory, Context.ServerTime, out int endless) - endless;
        Context.Pool.ReturnChildren(_figurePrefab, _figuresParent);
        for (int i = 0; i < all; i++)
        {
            var figure = Context.Pool.Retrieve(_figurePrefab, _figuresParent)!;
            figure.Color = i < free ? _freeColor : _busyColor;
            if (_figurePrefab.Sprite == null) continue;
            figure.Sprite = i < all - hired ? _settings.GetSprite(contentCategory) : _settings.GetTemporarySprite(contentCategory);
        }
        return free;
    }
}

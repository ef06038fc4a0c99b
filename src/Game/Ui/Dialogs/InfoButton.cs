namespace Hollowmere.Ui;

/// <summary>Opens a page of help. The button is hidden if there is no such page.</summary>
public sealed class InfoButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] int _id;
    [Wire] ButtonBehaviour _button = null!;

    public void Init(int id)
    {
        _id = id;
        var page = Context.Definitions.Find<InfoDefinition>(id);
        this.SetActive(page != null);
        if (page != null) _button.Init(() => Open(page));
    }

    protected override void WhenStarted() => Init(_id);

    void Open(InfoDefinition page)
    {
        if (page.IsTextOnly())
            Context.Popups.Open(new GenericInfoParameters(
                (page.HeaderLocaKey ?? "").Translate(), page.BodyLocaKeys.Build(Context, "<br><br>", localize: true), translate: false));
        else Context.Popups.Open(new InfoParameters(page));
    }
}

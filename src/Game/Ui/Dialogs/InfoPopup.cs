namespace Hollowmere.Ui;

[PopupData(PopupIds.Info)]
public sealed record InfoParameters(InfoDefinition Definition);

/// <summary>A page of help in pictures, with buttons that lead to the pages before and after it.</summary>
public sealed class InfoPopup : MerrowPopup<InfoParameters>
{
    [Wire] Text _headerText = null!;
    [Wire] ListAnimatorBehaviour _animator = null!;
    [Wire] ButtonBehaviour _prevPageButton = null!;
    [Wire] ButtonBehaviour _nextPageButton = null!;
    [Wire] UiRect _parent = null!;
    [Wire] InfoView _infoPrefab = null!;

    public override string FaderCategory => "black_80";

    protected override void Init()
    {
        var page = Parameters.Definition;
        _headerText.Value = (page.HeaderLocaKey ?? "").Translate();
        Context.Pool.ReturnChildren(_infoPrefab, _parent);
        for (int i = 0; i < page.BodySprites.Count; i++)
            Context.Pool.Retrieve(_infoPrefab, _parent)!.Init(
                page.BodyLocaKeys[i], page.BodySprites[i], page.BadgeSprites.ElementAtOrDefault(i));
        InitPageButton(_prevPageButton, page.Previous);
        InitPageButton(_nextPageButton, page.Next);
        _animator.FadeIn();
    }

    void InitPageButton(ButtonBehaviour button, InfoDefinition? other)
    {
        button.SetActive(other != null);
        if (other != null) button.Init(() => UpdateSelf(new InfoParameters(other)));
    }
}

/// <summary>One picture of a page with its sentence.</summary>
public sealed class InfoView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;
    [Wire] Image _image = null!;
    [Wire] UiRect _badge = null!;
    [Wire] Image _badgeImage = null!;

    public void Init(string bodyLocaKey, string bodySprite, string? badgeSprite)
    {
        _text.Value = bodyLocaKey.Translate();
        Context.Assets.LoadSprite(_image, bodySprite);
        Context.Assets.LoadSprite(_badgeImage, badgeSprite);
        _badge.SetActive(!string.IsNullOrEmpty(badgeSprite));
    }
}

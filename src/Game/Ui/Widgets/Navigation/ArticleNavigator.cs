using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>The pictures of the ways to an article.</summary>
public sealed class ArticleNavigationSettings : DataAsset
{
    [Wire]
    public string ButtonStyle { get; private set; } = Ui.ButtonStyle.Secondary;
    [Wire]
    public Sprite? Destination { get; private set; }
    [Wire]
    public Sprite? Factory { get; private set; }
    [Wire]
    public Sprite? Job { get; private set; }
    [Wire]
    public Sprite? Ship { get; private set; }
    [Wire]
    public Sprite? LogisticsTrack { get; private set; }
}

/// <summary>Leads to each place where an article comes from; where there is none, it says so.</summary>
public sealed class ArticleNavigator : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ButtonBehaviour _buttonPrefab = null!;
    [Wire] UiRect _buttonsParent = null!;
    [Wire] LayoutSizeFitter? _sizeFitter;
    [Wire] Text _hintText = null!;
    [Wire] ArticleNavigationSettings _settings = null!;

    NavigationHandler[] Handlers => field ??=
    [
        new JobNavigationHandler(Context, _settings), new FactoryNavigationHandler(Context, _settings), new DestinationNavigationHandler(Context, _settings),
        new ShipLoopNavigationHandler(Context, _settings), new LogisticsNavigationHandler(Context, _settings),
    ];

    public void Init(ArticleDefinition? article)
    {
        if (article == null) return;
        Context.Pool.ReturnChildren(_buttonPrefab, _buttonsParent);
        var ways = Handlers.Select(handler => handler.Find(article)).OfType<ArticleWay>().ToList();
        foreach (var way in ways) Add(way);
        _hintText.SetActive(ways.Count == 0);
        _hintText.Value = ways.Count == 0 ? article.HintLocaKey.Translate() : "";
        _sizeFitter?.RecalculateSize();
    }

    void Add(ArticleWay way)
    {
        var button = Context.Pool.Retrieve(_buttonPrefab, _buttonsParent)!;
        button.Init(_settings.ButtonStyle, () =>
        {
            Context.Popups.Close(PopupIds.Article);
            way.Go();
        });
        button.SetContent(way.Text, way.Icon);
        button.SetEnabled(way.IsOpen);
    }
}

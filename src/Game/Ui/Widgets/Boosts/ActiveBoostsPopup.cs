using Corvane.Common.Localization;
using Hollowmere.Models.Boosts;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <param name="Boosts">Those to show.</param>
[PopupData(PopupIds.ActiveBoosts)]
public sealed record ActiveBoostsParameters(IReadOnlyList<BoostData> Boosts);

/// <summary>Explains a boost indicator: what runs, what it does, and for how long.</summary>
public sealed class ActiveBoostsPopup : MerrowPopup<ActiveBoostsParameters>
{
    [Wire] UiRect _boostsParent = null!;
    [Wire] ActiveBoostView _boostPrefab = null!;

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        Context.Pool.ReturnChildren(_boostPrefab, _boostsParent);
        foreach (var boost in Parameters.Boosts) Context.Pool.Retrieve(_boostPrefab, _boostsParent)!.Init(boost);
    }
}

/// <summary>One boost that runs.</summary>
public sealed class ActiveBoostView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _titleText = null!, _descriptionText = null!;
    [Wire] Image _icon = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    public void Init(BoostData boost)
    {
        _titleText.Value = (boost.Definition.Presentation?.NameLocaKey).Translate();
        _descriptionText.Value = boost.Definition.Format(BoostDescriptionFormat.Long, Context);
        Context.Assets.LoadSprite(_icon, boost.Definition.Presentation?.SpriteId);
        if (boost.IsEndless(Context.ServerTime)) _countdown.Init(DateTime.MinValue, "GUI1681".Translate());
        else _countdown.Init(boost.ExpiresAt);
    }
}

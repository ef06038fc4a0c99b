using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Ui;

/// <summary>Opens what a spot holds. Called for the spot on which the hunt stands.</summary>
public delegate void SpotClicked(SpotData data, TreasureHuntData hunt);

/// <summary>A spot of a hunt's map. A click moves the hunt there or, if it is there already, opens what the spot holds.</summary>
public sealed class MapSpotView : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>If the player decides not to leave an open contract behind, the contract is shown after this delay, in seconds.</summary>
    const float OpenSpotDelay = 0.6f;

    [Wire] Image _iconImage = null!;
    [Wire] Text _nameText = null!;
    [Wire] Image _namePanel = null!;
    [Wire] Button _mainButton = null!;
    [Wire] Image _priceIcon = null!;
    [Wire] Text _priceText = null!;
    [Wire] Image _awaited = null!;

    /// <summary>Has a look for spots ahead, those that come next, the present one, visited ones, and those out of reach.</summary>
    [Wire] StateMachineComponent _looks = null!;
    [Wire] float _nextScale = 1.2f;
    [Wire, Plays("Reset Deselect")] MotionGraph _rivu = null!;

    SpotData? _data;
    TreasureHuntSettings _settings = null!;
    SpotClicked _onClicked = null!;
    int _huntId;

    /// <summary>0 for an empty cell of the map.</summary>
    public int Id => _data?.Id ?? 0;

    /// <summary>Read from the model each time, since the server may replace a hunt.</summary>
    TreasureHuntData Hunt => Context.GetModel<ITreasureHuntModel>().Get(_huntId)!;
    SpotData? Current => Context.GetModel<IMapModel>().Get(Hunt.MapId)?[Hunt.CurrentSpotId];
    EventData? Event => Context.GetModel<IEventModel>().GetByTreasureHuntId(_huntId);

    public void Init(TreasureHuntData hunt, SpotData? spot, TreasureHuntSettings settings, SpotClicked onClicked)
    {
        (_huntId, _data, _settings, _onClicked) = (hunt.Id, spot, settings, onClicked);
        this.SetActive(spot != null);
        if (spot == null) return;
        _rivu.StopAndSendEvent("Reset");
        Context.Assets.LoadSprite(_iconImage, spot.Definition);
        Context.Assets.LoadArticleSprite(_priceIcon, hunt.Definition.Price);
        _nameText.Value = Context.AppendDebugId(spot.Definition.NameLocaKey.Translate(), spot.Definition.Id);
        _priceText.Value = $"{hunt.Definition.Price.Amount}";
        _awaited.SetActive(hunt.AssignedCommodities.Any(id => Context.Definitions.Get<CommodityDefinition>(id).MapSpotId == spot.Id));
        _mainButton.SetOnClickListener(OnSpotClicked);
        UpdateSelected(hunt.CurrentSpotId);
    }

    /// <summary>Marks the spot as visited while the hunt moves on to another.</summary>
    public void Deselect(int nextSpotId)
    {
        UpdateSelected(nextSpotId);
        _rivu.StopAndSendEvent("Deselect");
    }

    /// <summary>Moves the hunt to this spot, or says why that is not possible. Returns false if it is there already.</summary>
    public bool TryMove()
    {
        if (Current is not { } current || current.Equals(_data)) return false;
        if (!current.HasOutboundConnection(Id)) Context.Notifications.ShowTranslated("hunt.no_way");
        else if (!Context.GetModel<IWarehouseModel>().HasEnough(Hunt.Definition.Price)) ExplainMissing(Hunt.Definition.Price);
        else if (!current.TryGetContract(out _, Context)) Move();
        else Context.Popups.Open(new MessageBoxParameters
        {
            Header = _data!.Definition.NameLocaKey.Translate(),
            Message = "ORI056".Translate(),
            Picture = Event?.PresentationData.EventHubSpriteId,
            Holds = () => Hunt.IsActive() && current.Equals(Current),
            Button1 = new("GUI1032".Translate(), ButtonStyle.Secondary, () => ScheduleOnce(OpenCurrent, OpenSpotDelay)),
            Button2 = new("GUI328".Translate(), ButtonStyle.Destructive, Move),
        });
        return true;
    }

    void OnSpotClicked()
    {
        if (!TryMove()) OpenCurrent();
    }

    void OpenCurrent()
    {
        if (Current is { } current) _onClicked(current, Hunt);
    }

    void UpdateSelected(int spotId)
    {
        var current = _data!.Map[spotId];
        bool isNext = current?.HasOutboundConnection(Id) == true, isAhead = current?.LeadsTo(_data) != false;
        _looks.SetState(spotId == Id ? "Here" : isNext ? "Next" : isAhead ? "Normal" : Hunt.IsVisited(Id) ? "Visited" : "Unused");
        _iconImage.Transform.LocalScale = new(isNext ? _nextScale : 1);
        _iconImage.Color = _namePanel.Color = _awaited.Color = isAhead ? _settings.NormalSpotColor
            : Hunt.IsVisited(Id) ? _settings.VisitedSpotColor
            : _settings.UnusedSpotColor;
    }

    /// <summary>Tells how to get the price of a move. After the event's end, only finished jobs still bring any.</summary>
    void ExplainMissing(Article price)
    {
        if (Event?.Activity.HasEnded(Context.ServerTime) == true && Event.CountFinishedJobs(Context) == 0)
            Context.Notifications.ShowTranslated("hunt.no_passes");
        else Context.PaymentConfirmationManager.ExplainMissing([price]);
    }

    /// <summary>Moves the hunt to this spot. A contract or a market at the spot that it leaves is marked as done.</summary>
    void Move()
    {
        if (Current is { IsResolved: false } left) Context.ProcessCommand(new ResolveSpotInput(left.Map.Definition.Id, left.Id));
        Context.ProcessCommand(new MoveToSpotData(_huntId, Id));
    }
}

public static class MapSpotExtensions
{
    /// <summary>Finds the contract that waits at a spot.</summary>
    public static bool TryGetContract(this SpotData spot, [NotNullWhen(true)] out ContractData? contract, PresentationContext context)
    {
        contract = null;
        return spot.Content is ContractSpotContent content
            && context.GetModel<IContractModel>().TryGet(content.Id, out contract) && !contract.IsAway();
    }
}

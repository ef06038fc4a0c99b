namespace Hollowmere.Ui;

/// <param name="InstanceIds">The trains to choose from; null for all spare trains.</param>
/// <param name="AnimateArticles">Whether the parts fly to where they are counted.</param>
[PopupData(PopupIds.MassDismantle)]
public readonly record struct MassDismantleParameters(IReadOnlyCollection<int>? InstanceIds, bool AnimateArticles = true)
{
    public static readonly MassDismantleParameters Default = new(null);
}

/// <summary>Turns spare trains into train parts, all of the rarities that the player chooses.</summary>
public sealed class MassDismantlePopup : MerrowPopup<MassDismantleParameters>
{
    readonly HashSet<int> _raritiesToDismantle = [];
    readonly List<TrainData> _trains = [], _filteredTrains = [];
    readonly List<Article> _dismantleArticles = [];

    /// <summary>The text colour for kinds of parts that the chosen trains don't give.</summary>
    [Wire] Color _noneColor;
    [Wire] Text _warningText = null!;
    [Wire] RewardView _parts = null!;
    [Wire] RarityToggleBehaviour _togglePrefab = null!;
    [Wire] UiRect _togglesParent = null!;
    [Wire] ButtonBehaviour _dismantleButton = null!;

    protected override void Init()
    {
        _raritiesToDismantle.Clear();
        _trains.Clear();
        Find(_trains, Parameters.InstanceIds);
        _warningText.Value = (_trains.Count > 0 ? "GUI1121" : "GUI1105").Translate();
        _dismantleButton.Init(Dismantle, static () => Context.Notifications.ShowTranslated("GUI1129"));
        InitToggles();
        UpdateDismantleInfo();
    }

    /// <summary>Creates a toggle for each rarity of which there are spare trains.</summary>
    void InitToggles()
    {
        Context.Pool.ReturnChildren(_togglePrefab, _togglesParent);
        foreach (var rarity in Context.Definitions.Get<RarityDefinition>() ?? [])
        {
            var spare = _trains.FindAll(train => train.Definition.RarityId == rarity.Id);
            if (spare.Count > 0)
                Context.Pool.Retrieve(_togglePrefab, _togglesParent)!.Init(
                    new(rarity.Id, $"{spare.Count}×", OnRarityToggled) { State = false, Trains = spare, Parts = FindParts(spare) });
        }
    }

    void OnRarityToggled(int rarityId, bool state)
    {
        if (state) _raritiesToDismantle.Add(rarityId);
        else _raritiesToDismantle.Remove(rarityId);
        UpdateDismantleInfo();
    }

    /// <summary>Shows what the chosen trains give. All kinds of parts are listed, also those that these trains don't give.</summary>
    void UpdateDismantleInfo()
    {
        _filteredTrains.Clear();
        Find(
            _filteredTrains,
            [.. _trains.Where(train => _raritiesToDismantle.Contains(train.Definition.RarityId)).Select(static train => train.InstanceId)]);
        _dismantleButton.SetEnabled(_filteredTrains.Count > 0);
        var parts = ArticlesHelper.TrainPartIds.Select(id => new Article(id, _dismantleArticles.Find(article => article.Id == id).Amount));
        _parts.Init(new Reward(parts));
        foreach (var part in _parts.Elements)
        {
            part.BackgroundImage!.SetActive(part.Item.Amount > 0);
            if (part.Item.Amount == 0) part.DescriptionText!.Set(new TextStyle(_noneColor));
        }
    }

    /// <summary>Returns the kind of parts that these trains give most of.</summary>
    static Article FindParts(List<TrainData> trains)
    {
        List<Article> parts = [];
        Context.Trains.GetDismantleInfo([], parts, [.. trains.Select(static train => train.InstanceId)]);
        return parts.MaxBy(static part => part.Amount);
    }

    void Find(List<TrainData> trains, IReadOnlyCollection<int>? instanceIds)
    {
        _dismantleArticles.Clear();
        Context.Trains.GetDismantleInfo(trains, _dismantleArticles, instanceIds);
    }

    void Dismantle()
    {
        if (_filteredTrains.Count == 0) return;
        Context.ProcessCommand(new DismantleTrainsInput([.. _filteredTrains.Select(static train => train.InstanceId)]));
        if (Parameters.AnimateArticles)
            foreach (var part in _parts.Elements) Context.ItemAnimator.AnimateCollect(part.Item, part.Transform.Center);
        CloseSelf();
    }
}

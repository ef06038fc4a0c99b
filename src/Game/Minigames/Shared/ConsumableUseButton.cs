namespace Hollowmere.Minigames;

/// <summary>The colour and the sign on the button of one kind of helper (consumable).</summary>
[Wire]
public sealed class ConsumableLook
{
    public string Category { get; set; } = "";
    public Sprite Face { get; set; } = null!;
    public Sprite Sign { get; set; } = null!;
}

public sealed class ConsumableLooks : DataAsset
{
    [Wire] List<ConsumableLook> _looks = [];

    /// <summary>The face of a button whose helpers are used up.</summary>
    [Wire] public Sprite Spent { get; private set; } = null!;

    public ConsumableLook For(string category) => _looks.Find(look => look.Category == category) ?? _looks[0];
}

/// <summary>Uses a helper and shows how many are left. If none is left, it leads to the shop.</summary>
public sealed class ConsumableUseButton : RefreshingView
{
    [Wire] ConsumableLooks _looks = null!;
    [Wire] Button _button = null!;
    [Wire] Image _sign = null!;
    [Wire] Text _countText = null!, _nameText = null!;
    [Wire] Text? _descriptionText;
    [Wire] SceneObject _count = null!, _infinity = null!, _more = null!, _highLight = null!;

    ConsumableDefinition? _definition;
    Func<int, int>? _used;
    bool _hasInfinite, _isSpent, _isActive;

    public int ConsumableId => _definition?.Id ?? 0;

    int Owned => Context.GetModel<IConsumableModel>().ById(ConsumableId) - (_used?.Invoke(ConsumableId) ?? 0);

    bool IsLeft => _hasInfinite || Owned > 0;

    /// <summary>Whether a click uses the helper. A free one can be used once, the player's own as long as any are left.</summary>
    bool CanBeUsed => _hasInfinite ? !_isSpent : Owned > 0;

    /// <param name="eventId">The event whose shop sells the helper.</param>
    /// <param name="onClick">Called with the helper's id when it was clicked and can be used.</param>
    /// <param name="hasInfinite">Whether the helper costs nothing.</param>
    /// <param name="used">Returns how many of a helper are used but not paid yet.</param>
    /// <param name="isUseful">Returns whether the helper would change anything; null if it always does. If not, a click does nothing.</param>
    public void Init(
        int consumableId, int eventId, Action<int> onClick, bool hasInfinite = false, Func<int, int>? used = null,
        Predicate<int>? isUseful = null)
    {
        _used = used;
        (_definition, _hasInfinite, _isSpent, _isActive) =
            (Context.Definitions.Get<ConsumableDefinition>(consumableId), hasInfinite, false, false);
        _button.SetOnClickListener(() =>
        {
            if (isUseful?.Invoke(consumableId) == false) return;
            if (CanBeUsed)
            {
                onClick(consumableId);
                return;
            }
            Context.ShowConsumableShop(eventId);
            if (_isSpent) Context.Notifications.ShowTranslated("minigame.helper_spent");
        });
        Refresh();
    }

    protected override void WhenCreated()
    {
        // A helper that is bought after a use can be used again. A use raises OnConsumableChanged before OnConsumableUsed.
        RefreshOn<ConsumableEvents.OnConsumableChanged>(e => SetSpent(e.Id, false));
        RefreshOn<ConsumableEvents.OnConsumableUsed>(e => SetSpent(e.Id, _definition?.SingleUse == true));
        RefreshOn<TrainTrisEvents.OnConsumableActivated>(e => SetActive(e.ConsumableId, true));
        RefreshOn<TrainTrisEvents.OnConsumableDeactivated>(e => SetActive(e.ConsumableId, false));
    }

    /// <summary>Sets whether the helper is used up. Returns false if the event was about another helper.</summary>
    bool SetSpent(int consumableId, bool isSpent)
    {
        if (consumableId != ConsumableId) return false;
        _isSpent = isSpent;
        return true;
    }

    bool SetActive(int consumableId, bool isActive)
    {
        if (consumableId != ConsumableId) return false;
        _isActive = isActive;
        return true;
    }

    protected override void Refresh()
    {
        if (_definition == null) return;
        var look = _looks.For(_definition.Category);
        (_button.Image!.Sprite, _sign.Sprite) = (CanBeUsed ? look.Face : _looks.Spent, look.Sign);
        (_count.Active, _more.Active, _countText.Value) = (IsLeft, !IsLeft, _hasInfinite ? "" : $"{Owned}");
        (_infinity.Active, _highLight.Active) = (_hasInfinite, _isActive);
        _nameText.Value = _definition.NameLocaKey.Translate();
        _descriptionText?.Value = _definition.DescriptionLocaKey.Translate();
    }
}

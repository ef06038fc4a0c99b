namespace Hollowmere.Ui;

[PopupData(PopupIds.GuildSearch)]
public sealed record AdvancedGuildSearchParameters;

/// <summary>The filters of the search. They stay as they were left; the search page shows what they find.</summary>
public sealed class AdvancedGuildSearchPopup : MerrowPopup<AdvancedGuildSearchParameters>
{
    const int Any = 0;

    [Wire] TextField _nameInput = null!;
    [Wire] NumberInputBehaviour _minMembersInput = null!, _maxMembersInput = null!;
    [Wire] GuildListField _guildTypeField = null!, _languageField = null!;
    [Wire] Toggle _checkRequirementsToggle = null!;
    [Wire] LoadingButtonBehaviour _searchButton = null!;

    int _minMembers = 1, _maxMembers = int.MaxValue, _guildType = Any, _language = Any;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        var any = new DropdownValue("GUI1033".Translate(), null, Any);
        _guildTypeField.Init(
            [any with { Description = "GUI1034".Translate() }, .. GuildUtils.GetGuildTypes(Context)], _guildType,
            type => _guildType = type);
        _languageField.Init([any, .. GuildUtils.GetGuildLanguages(Context)], _language, language => _language = language);
        SetMembers(_minMembers, _maxMembers);
        _searchButton.Init(new WaitForGuildSearchStrategy(Context), Search);
        RegisterEvent<GuildEvents.OnGuildsQueryReceived>(_ => CloseSelf());
    }

    void SetMembers(int least, int most)
    {
        int limit = Context.GetModel<IGuildModel>().MaxMembers;
        (_minMembers, _maxMembers) = (least, Math.Min(most, limit));
        _minMembersInput.Init(_minMembers, 1, _maxMembers, SetLeast);
        _maxMembersInput.Init(_maxMembers, _minMembers, limit, SetMost);
    }

    /// <summary>Sets the smallest number of members. The largest one can't be set below it.</summary>
    void SetLeast(int value)
    {
        _minMembers = value;
        if (_maxMembersInput.MinValue != value) _maxMembersInput.MinValue = value;
    }

    void SetMost(int value)
    {
        _maxMembers = value;
        if (_minMembersInput.MaxValue != value) _minMembersInput.MaxValue = value;
    }

    void Search() => Context.ProcessCommand(new QueryGuildsInput(
        _nameInput.Value, _minMembers, _maxMembers, _language == Any ? null : _language, _guildType == Any ? null : _guildType,
        _checkRequirementsToggle.On ? true : null, isAdvancedSearch: true));
}

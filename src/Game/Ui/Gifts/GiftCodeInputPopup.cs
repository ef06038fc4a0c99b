namespace Hollowmere.Ui;

/// <param name="Code">The code that is in the field at first.</param>
/// <param name="AutoClaim">Whether that code is sent at once.</param>
[PopupData(PopupIds.RedeemGiftCode)]
public sealed record GiftCodeInputParameters(string Code = "", bool AutoClaim = false);

/// <summary>Lets the player enter a gift code. Only the server knows what it is worth.</summary>
public sealed class GiftCodeInputPopup : MerrowPopup<GiftCodeInputParameters>
{
    [Wire] Text _errorText = null!;
    [Wire] TextField _redeemCode = null!;
    [Wire] ButtonBehaviour _confirmButton = null!;

    static BackendFacade Backend => Context.CommonApplication!.Backend;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _redeemCode.Changed.Add(OnCodeChanged);
        _redeemCode.Submitted.Add(_ => OnCheckButtonClick());
    }

    protected override void Init()
    {
        _confirmButton.Init(OnCheckButtonClick);
        OnCodeChanged(Parameters.Code);
        _redeemCode.Activate();
        if (Parameters.AutoClaim) OnCheckButtonClick();
    }

    void OnCodeChanged(string code)
    {
        _redeemCode.SetQuietly(StringUtils.Strip(code, StringUtils.RichTextCharacters) ?? "");
        SetInteraction(true);
    }

    void SetInteraction(bool value)
    {
        _errorText.SetActive(false);
        _redeemCode.ReadOnly = !value;
        _confirmButton.SetEnabled(value && _redeemCode.Value != "");
    }

    void OnCheckButtonClick()
    {
        if (_confirmButton.IsEnabled) Redeem(_redeemCode.Value).Forget();
    }

    async Task Redeem(string code)
    {
        SetInteraction(false);
        var response = await Backend.SendApiCommandAsync<CommandResponseData>(new RedeemGiftCodeInput(code));
        SetInteraction(true);
        if (!response.Success)
        {
            SetErrorText(response);
            return;
        }
        Backend.HandleResponseData(response);
        CloseSelf();
        var gifts = new List<GiftData>();
        Context.GetModel<IGiftModel>().GetGifts(gifts, static gift => gift.Definition.UsesDefaultClaim, includeUnavailable: false);
        if (gifts.Count > 0) Context.Popups.Open(new GiftCodeRewardParameters(gifts[^1]));
    }

    void SetErrorText(ResponseData response)
    {
        _errorText.Value = (Context.Definitions.Find<StatusCodeDefinition>((int)response.Error.Code)?.NameLocaKey ?? "GUI364").Translate();
        _errorText.SetActive(true);
        _redeemCode.Activate();
    }
}

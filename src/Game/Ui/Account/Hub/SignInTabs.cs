namespace Corvane.Common.OrvelId;

/// <summary>Lets the player enter a mail address, to which a code is then sent.</summary>
public abstract class EmailTab : TabView
{
    [Wire] TextField _emailInputField = null!;
    [Wire] ButtonBehaviour _continueButton = null!;

    public override void OnShow()
    {
        _continueButton.Init(() => OnContinueClicked().Forget());
        _emailInputField.SetQuietly(Account.Email);
        _emailInputField.Activate();
        UpdateState();
    }

    protected override void WhenCreated()
    {
        _emailInputField.Changed.Add(_ => UpdateState());
        _emailInputField.Submitted.Add(_ => _continueButton.Get<Button>()!.Click());
    }

    protected abstract Task<ResponseData> AskForCode();
    protected virtual void OnFailed(ErrorData error) => Parent.ShowError(error.Message);

    void UpdateState()
    {
        bool isValid = EmailValidator.IsValid(_emailInputField.Value);
        _continueButton.SetEnabled(isValid);
        Parent.ShowError(isValid || _emailInputField.Value == "" ? null : "ORID084".Translate());
    }

    async Task OnContinueClicked()
    {
        _continueButton.Disable();
        Account.Email = _emailInputField.Value.Trim();
        var response = await AskForCode();
        _continueButton.Enable();
        if (response.Success) Parent.SelectTab(ScreenId.Confirmation);
        else OnFailed(response.Error);
    }
}

public sealed class LoginTab : EmailTab
{
    const int NoSuchAccount = 15;

    protected override Task<ResponseData> AskForCode() => Account.LoginAsync();

    protected override void OnFailed(ErrorData error)
    {
        if (error.Code == NoSuchAccount) Parent.SelectTab(ScreenId.CreateOrvelId);
        Parent.ShowError(error.Code == NoSuchAccount ? "ORID082".Translate() : error.Message);
    }
}

public sealed class CreateOrvelIdTab : EmailTab
{
    [Wire] ToggleBehaviour _newsToggle = null!;

    public override void OnShow()
    {
        base.OnShow();
        _newsToggle.Init(Account.HasAllowedMarketing, isOn => Account.HasAllowedMarketing = isOn);
    }

    protected override Task<ResponseData> AskForCode() => Account.RegisterAsync();
}

/// <summary>Lets the player enter the code from the mail.</summary>
public sealed class ConfirmationTab : TabView
{
    const int CodeExpired = 16;

    [Wire] TextField _authCodeInput = null!;
    [Wire] Text _infoText = null!;
    [Wire] ButtonBehaviour _confirmButton = null!, _resendButton = null!;

    /// <summary>The time until the code can be sent again, in seconds.</summary>
    [Wire] int _resendCooldown = 60;

    DateTime _nextResendTime;
    int _shownSeconds;
    bool _sending;

    public override void OnShow()
    {
        _infoText.Value = "ORID086".Translate(Account.Email);
        _confirmButton.Init(() => Confirm(_authCodeInput.Value).Forget());
        _resendButton.Init(() => Resend().Forget());
        _authCodeInput.SetQuietly("");
        _authCodeInput.Activate();
        BeginCooldown();
        SetSending(false);
    }

    public async Task Confirm(string authCode)
    {
        SetSending(true);
        var response = await Account.SendAuthCodeAsync(authCode);
        bool isDone = response.Success && await Account.FinishOrvelIdLoginAsync();
        if (!this.Alive()) return;
        SetSending(false);
        if (isDone) Parent.SelectTab(ScreenId.LoginSuccess);
        else Parent.ShowError(
            (response.Success ? "orvel.not_paired" : response.Error.Code == CodeExpired ? "ORID100" : "ORID038").Translate());
    }

    protected override void WhenCreated()
    {
        _authCodeInput.Changed.Add(_ => SetSending(_sending));
        _authCodeInput.Submitted.Add(_ => _confirmButton.Get<Button>()!.Click());
    }

    protected override void EveryFrame()
    {
        int seconds = (int)Math.Ceiling(Math.Max(0, (_nextResendTime - Context.ServerTime).TotalSeconds));
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        _resendButton.SetEnabled(seconds == 0);
        _resendButton.SetContent("ORID039".Translate() + (seconds == 0 ? "" : $" ({TimeSpan.FromSeconds(seconds):mm\\:ss})"));
    }

    void BeginCooldown() => (_nextResendTime, _shownSeconds) = (Context.ServerTime.AddSeconds(_resendCooldown), -1);

    void SetSending(bool value)
    {
        _sending = _authCodeInput.ReadOnly = value;
        _confirmButton.SetEnabled(!value && _authCodeInput.Value.Length == _authCodeInput.Limit);
        Parent.ShowError(null);
    }

    async Task Resend()
    {
        if (_sending) return;
        BeginCooldown();
        if (await Account.ResendCodeAsync() is { Success: false } response) Parent.ShowError(response.Error.Message);
    }
}

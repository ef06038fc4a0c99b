/*
 * Signs the player in, or registers them, with a mail address and a code sent to it. LoginTab and
 * CreateOrvelIdTab share EmailTab, which checks the address, stores it in the shared LoginContext
 * and runs the subclass's AskForCode. Success leads to ConfirmationTab; a login for an unknown
 * account leads to the registration tab instead. ConfirmationTab sends the code and then finishes
 * the login in a second request, and both must succeed before the success page is shown. Errors
 * appear on the parent, which therefore has to be a LoginTabbedView.
 */
namespace Corvane.Common.OrvelId;

/// <summary>Lets the player enter a mail address, to which a code is then sent.</summary>
public abstract class EmailTab : TabView<LoginContext>
{
    [Wire] TextField _emailInputField = null!;
    [Wire] ButtonBehaviour _continueButton = null!;

    protected LoginTabbedView SignIn => (LoginTabbedView)Parent;

    protected override void OnShow()
    {
        _continueButton.Init(() => OnContinueClicked().Forget());
        _emailInputField.SetQuietly(Context.Email);
        _emailInputField.Activate();
        // Judges the prefilled address at once, so a player who arrives with a valid one can
        // continue without typing.
        UpdateState();
    }

    protected override void WhenCreated()
    {
        _emailInputField.Changed.Add(_ => UpdateState());
        _emailInputField.Submitted.Add(_ => _continueButton.Get<Button>()!.Click());
    }

    protected abstract Task<ResponseData> AskForCode();
    protected virtual void OnFailed(ErrorData error) => SignIn.ShowError(error.Message);

    void UpdateState()
    {
        bool isValid = EmailValidator.IsValid(_emailInputField.Value);
        _continueButton.SetEnabled(isValid);
        // An empty field disables the button but shows no error; only text that fails the check
        // does.
        SignIn.ShowError(isValid || _emailInputField.Value == "" ? null : LocaKeys.EmailFormatNotValid.Translate());
    }

    async Task OnContinueClicked()
    {
        _continueButton.Disable();
        // Stored before the request because AskForCode takes no argument; the other tabs read the
        // address from here too.
        Context.Email = EmailValidator.Sanitize(_emailInputField.Value);
        var response = await AskForCode();
        _continueButton.Enable();
        if (response.Success) Parent.SelectTab(LoginTabId.Confirmation);
        else OnFailed(response.Error);
    }
}

public sealed class LoginTab : EmailTab
{
    const int NoSuchAccount = 15;

    protected override Task<ResponseData> AskForCode() => Context.LoginAsync();

    protected override void OnFailed(ErrorData error)
    {
        // The switch comes first: showing the next tab runs UpdateState, which clears the error
        // for a valid address, so a message set earlier would be lost.
        if (error.Code == NoSuchAccount) Parent.SelectTab(LoginTabId.CreateOrvelId);
        SignIn.ShowError(error.Code == NoSuchAccount ? LocaKeys.OrvelIdNotExists.Translate() : error.Message);
    }
}

public sealed class CreateOrvelIdTab : EmailTab
{
    [Wire] ToggleBehaviour _newsToggle = null!;

    protected override void OnShow()
    {
        base.OnShow();
        _newsToggle.Init(Context.HasAllowedMarketing, isOn => Context.HasAllowedMarketing = isOn);
    }

    protected override Task<ResponseData> AskForCode() => Context.RegisterAsync();
}

/// <summary>Lets the player enter the code from the mail.</summary>
public sealed class ConfirmationTab : TabView<LoginContext>
{
    public const int CodeExpired = 16;

    [Wire] TextField _authCodeInput = null!;
    [Wire] Text _infoText = null!;
    [Wire] ButtonBehaviour _confirmButton = null!, _resendButton = null!;

    /// <summary>The time until the code can be sent again, in seconds.</summary>
    [Wire] int _resendCooldown = 60;

    DateTime _nextResendTime;
    /// <summary>
    /// The number last written on the resend button. BeginCooldown sets it to -1, which the
    /// computed seconds never equal, so the next frame redraws the button.
    /// </summary>
    int _shownSeconds;
    bool _sending;

    LoginTabbedView SignIn => (LoginTabbedView)Parent;

    protected override void OnShow()
    {
        _infoText.Value = LocaKeys.CheckYourEmail.Translate(Context.Email);
        _confirmButton.Init(() => OnConfirmClicked().Forget());
        _resendButton.Init(() => OnResendClicked().Forget());
        _authCodeInput.SetQuietly("");
        _authCodeInput.Activate();
        BeginCooldown();
        SetSending(false);
    }

    protected override void WhenCreated()
    {
        _authCodeInput.Changed.Add(_ => SetSending(_sending));
        _authCodeInput.Submitted.Add(_ => _confirmButton.Get<Button>()!.Click());
    }

    protected override void EveryFrame() => UpdateResend();

    void UpdateResend()
    {
        // Rounded up, so 0.3 seconds left count as 1 and the button stays off until the wait is
        // over; 59.2 shows as (01:00).
        int seconds = (int)Math.Ceiling(Math.Max(0, (_nextResendTime - Clock.Utc).TotalSeconds));
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        _resendButton.SetEnabled(seconds == 0);
        _resendButton.SetContent(LocaKeys.SendNewCode.Translate() + (seconds == 0 ? "" : $" ({TimeSpan.FromSeconds(seconds):mm\\:ss})"));
    }

    void BeginCooldown() => (_nextResendTime, _shownSeconds) = (Clock.Utc.AddSeconds(_resendCooldown), -1);

    void SetSending(bool value)
    {
        _sending = _authCodeInput.ReadOnly = value;
        _confirmButton.SetEnabled(!value && _authCodeInput.Value.Length == _authCodeInput.Limit);
        SignIn.ShowError(null);
    }

    async Task OnConfirmClicked()
    {
        SetSending(true);
        var response = await Context.SendAuthCodeAsync(_authCodeInput.Value);
        string problem = response.Error.Code == CodeExpired ? LocaKeys.AuthCodeExpired : LocaKeys.InvalidAuthCode;
        // An accepted code is not enough: the login must also be finished, and from here a failure
        // is reported as NotPaired, not as a wrong code.
        if (response.Success) (response, problem) = (await Context.FinishOrvelIdLoginAsync(), LocaKeys.NotPaired);
        // The tab may be gone by the time the requests return.
        if (!this.Alive()) return;
        SetSending(false);
        if (!response.Success)
        {
            SignIn.ShowError(problem.Translate());
            return;
        }
        Context.HandleGameRestartAfterAuthorization();
        Parent.SelectTab(LoginTabId.LoginSuccess);
    }

    async Task OnResendClicked()
    {
        if (_sending) return;
        // Starts before the request, so a failed resend also costs the full wait.
        BeginCooldown();
        if (await Context.ResendCodeAsync() is { Success: false } response) SignIn.ShowError(response.Error.Message);
    }
}

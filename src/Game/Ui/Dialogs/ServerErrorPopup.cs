using Corvane.Common.Localization;
using Corvane.Common.Utils;

namespace Hollowmere.Ui;

/// <summary>Needs nothing that the start must load first, so that it can also say why the start failed.</summary>
public sealed class ServerErrorPopup : Behaviour
{
    [Wire] Text _messageText = null!;
    [Wire] Text _restartGameText = null!;
    [Wire] Button _actionButton = null!;
    [Wire] Text _actionText = null!;

    /// <summary>The first error stays: those that follow are mostly its consequences.</summary>
    public static void Open(ServerErrorParameters parameters)
    {
        var shown = Host.Current.Get<Shown>();
        if (shown.Popup.Alive()) return;
        shown.Popup = EngineObject.Clone(Assets.Load<ServerErrorPopup>(nameof(ServerErrorPopup)));
        shown.Popup.Init(parameters);
    }

    void Init(ServerErrorParameters parameters)
    {
        _messageText.Value = string.IsNullOrEmpty(parameters.Hash) ? parameters.Message : $"{parameters.Message} ({parameters.Hash})";
        _restartGameText.Object.Active = parameters.ShowRestart;
        if (parameters.ShowRestart)
            _restartGameText.Value = string.IsNullOrEmpty(parameters.CustomRestartMessage) ? "SYS010".Translate() : parameters.CustomRestartMessage;
        _actionText.Value = parameters.ActionName;
        _actionButton.SetOnClickListener(() =>
        {
            EngineObject.Destroy(Object);
            parameters.Action?.Invoke();
        });
    }

    sealed class Shown
    {
        public ServerErrorPopup? Popup { get; set; }
    }
}

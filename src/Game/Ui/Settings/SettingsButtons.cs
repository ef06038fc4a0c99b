using Corvane.Common.Utils;
using Hollowmere.Models.Features;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Beside the button to a gift code. Where codes are redeemed on the web, that needs an account.</summary>
public sealed class OpenRedeemGiftCodeButton : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => Get<Button>()!.SetOnClickListener(OnClick);

    void OnClick()
    {
        var backend = Context.CommonApplication!.Backend;
        if (!Context.HasFeature(Feature.WebGiftCode)) Context.Popups.Open(new GiftCodeInputParameters());
        else if (!backend.Login.HasOrvelId()) Context.Popups.Open(new OrvelIdPromotionParameters());
        else
        {
            Context.EventTracking.SendPopupEvent(new("settings_gift_opened", "gamehub"));
            new Backend.WebAuthorizedUrlOpener(backend).OpenWebAuthorizedUrlForRedeemCode(null);
        }
    }
}

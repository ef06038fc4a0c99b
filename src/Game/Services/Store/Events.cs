// The names of the store's events. Each is a signal with its own argument.
global using KestraEventPaymentsResult = Engine.Signal<Corvane.Common.Payments.PaymentResult>;
global using KestraEventPaymentStateChanged = Engine.Signal<(string ProductId, Corvane.Common.Payments.PaymentState State)>;
global using PurchaseFinishedEvent = Engine.Signal<bool>;
global using PurchaseStateChangedEvent = Engine.Signal<Hollowmere.Services.PurchaseState>;

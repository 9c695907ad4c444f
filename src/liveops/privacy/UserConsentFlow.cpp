#include "UserConsentFlow.h"

#include "engine/host/host.h"
#include "ui/views/stack/ShowUntil.h"

void UserConsentView::Actions(ActionList& a) {
    a("InvokeAcceptClicked", [this] { AcceptClicked.Raise(); });
    a("InvokeCancelClicked", [this] { CancelClicked.Raise(); });
}

// If both buttons are pressed at once, the player agrees. Reopens the view if other code closes it.
static Routine AskForConsent(IViewStack* viewStack, EnumeratorResult<bool> acceptedResult) {
    struct Clicks {
        bool accepted = false, cancelled = false;
    };
    const EnumeratorResult<Clicks> clicks;
    Host::Current().StartCommands();
    while (!clicks.value.accepted && !clicks.value.cancelled) {
        const Ref<UserConsentView> view = CreateView<UserConsentView>(UserConsentView::path);
        const Connection accepted =
            view->AcceptClicked.Connect([clicks] { clicks.value.accepted = true; });
        const Connection cancelled =
            view->CancelClicked.Connect([clicks] { clicks.value.cancelled = true; });
        co_yield ShowUntil(*viewStack, view,
                           [clicks] { return clicks.value.accepted || clicks.value.cancelled; });
    }
    acceptedResult.value = clicks.value.accepted;
    if (!acceptedResult) Host::Current().Quit();
}

Routine UserConsentFlow::Run() { return AskForConsent(&viewStack_, acceptedResult_); }

std::shared_ptr<const AgeInfoConfig> AgeInfoProvider::Config() const {
    const Host& host = Host::Current();
    if (host.IsUnattended() && !host.OverridesFact("country"))
        return std::make_shared<AgeInfoConfig>();
    return config_.Get();
}

#include "RebootSystem.h"

#include "engine/host/host.h"
#include "ui/views/stack/ShowUntil.h"

void RebootConfig::Members(MemberList& m) { m("Type", Type); }

void RebootView::Actions(ActionList& a) {
    a("InvokeConfirm", [this] { ConfirmClicked.Raise(); });
}

RebootSystem::RebootSystem(IConfigGetter<RebootConfig>& configuration, IViewStack& viewStack,
                           RebootEvents& events)
    : config_(configuration.Get()),
      viewStack_(viewStack),
      events_(events),
      requested_(events.RebootRequestEvent.Connect([this] { OnRequest(); })) {}

void RebootSystem::OnRequest() {
    if (config_->Type != RebootType::Hard)
        events_.InvokeReboot();
    else if (question_.IsTerminated())
        question_.Start(AskAndQuit());
}

// The player can only quit. If something else closes the view, the next request asks again.
Routine RebootSystem::AskAndQuit() {
    const Ref<RebootView> view = CreateView<RebootView>("Reboot/RebootView");
    const ViewAnswer<bool> quits{{view->ConfirmClicked, true}};
    co_yield ShowUntil(viewStack_, view, quits);
    if (quits.ValueOr(false)) Host::Current().Quit();
}

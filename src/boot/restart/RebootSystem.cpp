#include "RebootSystem.h"

#include "engine/host/host.h"
#include "ui/views/stack/IViewStack.h"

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

// There is no way back from here.
Routine RebootSystem::AskAndQuit() {
    const Ref<RebootView> view = CreateView<RebootView>("Reboot/RebootView");
    bool confirmed = false;
    const Connection clicked = view->ConfirmClicked.Connect([&confirmed] { confirmed = true; });
    co_yield viewStack_.PushView(Ref<IView>(view), Animate::Yes);
    while (!confirmed) co_yield NextStep;
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
    Host::Current().Quit();
}

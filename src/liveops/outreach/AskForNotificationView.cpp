#include "AskForNotificationView.h"

#include "ui/views/stack/IViewStack.h"

void AskForNotificationView::Actions(ActionList& a) {
    a("InvokeAccepted", [this] { Accepted.Raise(); });
    a("InvokeClosed", [this] { Closed.Raise(); });
}

static Routine Ask(IViewStack* viewStack, EnumeratorResult<bool> accepted) {
    const Ref<AskForNotificationView> view =
        CreateView<AskForNotificationView>(AskForNotificationView::path);
    co_yield OnExit([view] {
        if (view) view->Root().Destroy();
    });
    bool dismissed = false;
    const Connection accept = view->Accepted.Connect([&] { accepted.value = dismissed = true; });
    const Connection close = view->Closed.Connect([&dismissed] { dismissed = true; });
    co_yield viewStack->PushView(Ref<IView>(view), Animate::Yes);
    while (!dismissed && view) co_yield NextStep;
    if (view) co_yield viewStack->PopView(Ref<IView>(view), Animate::Yes);
}

Routine ShowAskForNotificationFlow::Show(EnumeratorResult<bool> userAcceptedNotificationsResult) {
    return Ask(&viewStack_, userAcceptedNotificationsResult);
}

/*
 * Shows the question on the view stack and turns the player's choice into the caller's result.
 */
#include "AskForNotificationView.h"

#include "ui/views/stack/ShowUntil.h"

void AskForNotificationView::Actions(ActionList& a) {
    a("InvokeAccepted", [this] { Accepted.Raise(); });
    a("InvokeClosed", [this] { Closed.Raise(); });
}

// Takes its arguments by value and doesn't use the flow object, so the running routine needs only
// the view stack to stay alive.
static Routine ShowQuestion(IViewStack* viewStack, EnumeratorResult<bool> accepted) {
    const Ref<AskForNotificationView> view =
        CreateView<AskForNotificationView>(AskForNotificationView::path);
    const ViewAnswer<bool> accepts{{view->Accepted, true}, {view->Closed, false}};
    co_yield ShowUntil(*viewStack, view, accepts);
    // Closing without an answer counts as a "no".
    if (accepts.ValueOr(false)) accepted.value = true;
}

Routine ShowAskForNotificationFlow::Show(EnumeratorResult<bool> userAcceptedNotificationsResult) {
    return ShowQuestion(&viewStack_, userAcceptedNotificationsResult);
}

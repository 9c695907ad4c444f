#include "SettingsFlow.h"

#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

void SettingsView::Members(MemberList& m) { m("userSupportButton", userSupportButton_); }

void SettingsView::Actions(ActionList& a) {
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
}

Routine SettingsFlow::Run() {
    const Ref<SettingsView> view = CreateView<SettingsView>("Settings/SettingsView");
    // Ended from outside, it would stand there without anybody who answers its buttons.
    co_yield OnExit([view, presentation = &viewPresentation_] {
        if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
    });
    if (support_ == UserSupport::Hidden) view->HideUserSupport();
    bool closed = false;
    const Connection close = view->CloseClicked.Connect([&closed] { closed = true; });
    co_yield viewStack_.PushView(Ref<IView>(view), Animate::Yes);
    while (!closed && view) co_yield NextStep;
    if (!view) co_return;
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
    view->Root().Destroy();
}

void SettingsButtonController::InitializeComponent(SettingsButton& button) {
    clicked_[&button] = button.Clicked.Connect([this, &button] {
        if (!flowStack_.IsFlowInStack<SettingsFlow>())
            flowStack_.Push(settingsFlowFactory_.Create(
                button.HideUserSupport() ? UserSupport::Hidden : UserSupport::Shown));
    });
}

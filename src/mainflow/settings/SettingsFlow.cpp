#include "SettingsFlow.h"

#include "ui/views/stack/ShowUntil.h"

void SettingsView::Members(MemberList& m) { m("userSupportButton", userSupportButton_); }

void SettingsView::Actions(ActionList& a) {
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
}

Routine SettingsFlow::Run() {
    const Ref<SettingsView> view = CreateView<SettingsView>("Settings/SettingsView");
    if (support_ == UserSupport::Hidden) view->HideUserSupport();
    co_yield ShowUntil(viewStack_, view, view->CloseClicked);
}

void SettingsButtonController::InitializeComponent(SettingsButton& button) {
    clicked_[&button] = button.Clicked.Connect([this, &button] {
        if (!flowStack_.IsFlowInStack<SettingsFlow>())
            flowStack_.Push(settingsFlowFactory_.Create(
                button.HideUserSupport() ? UserSupport::Hidden : UserSupport::Shown));
    });
}

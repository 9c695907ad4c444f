#include "QuitGame.h"

#include "engine/host/host.h"
#include "ui/views/stack/ShowUntil.h"

void QuitGameInvoker::Actions(ActionList& a) {
    a("InvokeQuitGame", [this] { QuitGameInvoked.Raise(); });
}

void QuitGameView::Actions(ActionList& a) {
    a("InvokeCancel", [this] { CancelClicked.Raise(); });
    a("InvokeQuit", [this] { QuitClicked.Raise(); });
}

Routine QuitGameFlow::Run() {
    const Ref<QuitGameView> view = CreateView<QuitGameView>("QuitGame/QuitGameView");
    const ViewAnswer<bool> quits{{view->CancelClicked, false}, {view->QuitClicked, true}};
    co_yield ShowUntil(viewStack_, view, quits);
    if (quits.ValueOr(false)) Host::Current().Quit();
}

void QuitGameSystem::InitializeComponent(IQuitGameInvoker& invoker) {
    invokers_[&invoker] = invoker.QuitGameInvoked.Connect([this] { AskOnce(); });
}

void QuitGameSystem::AskOnce() {
    if (!flowStack_.IsFlowInStack<QuitGameFlow>())
        flowStack_.Push(std::make_shared<QuitGameFlow>(viewStack_));
}

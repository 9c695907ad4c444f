#include "QuitGame.h"

#include "engine/host/host.h"
#include "ui/views/stack/IViewStack.h"

void QuitGameInvoker::Actions(ActionList& a) {
    a("InvokeQuitGame", [this] { QuitGameInvoked.Raise(); });
}

void QuitGameView::Actions(ActionList& a) {
    a("InvokeCancel", [this] { CancelClicked.Raise(); });
    a("InvokeQuit", [this] { QuitClicked.Raise(); });
}

Routine QuitGameFlow::Run() {
    const Ref<QuitGameView> view = CreateView<QuitGameView>("QuitGame/QuitGameView");
    enum class Answer { None, Stay, Quit } answer = Answer::None;
    const Connection cancel = view->CancelClicked.Connect([&answer] { answer = Answer::Stay; });
    const Connection quit = view->QuitClicked.Connect([&answer] { answer = Answer::Quit; });
    co_yield viewStack_.PushView(Ref<IView>(view), Animate::Yes);
    while (answer == Answer::None) co_yield NextStep;
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
    view->Root().Destroy();
    if (answer == Answer::Quit) Host::Current().Quit();
}

void QuitGameSystem::InitializeComponent(IQuitGameInvoker& invoker) {
    invokers_.push_back(invoker.QuitGameInvoked.Connect([this] { AskOnce(); }));
}

void QuitGameSystem::AskOnce() {
    if (!flowStack_.IsFlowInStack<QuitGameFlow>())
        flowStack_.Push(std::make_shared<QuitGameFlow>(viewStack_));
}

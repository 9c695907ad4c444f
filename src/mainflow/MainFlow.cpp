#include "MainFlow.h"

#include "engine/draw/camera.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/cutscenes/ITransitionController.h"
#include "ui/views/stack/IViewStack.h"

Routine MainFlow::Run() {
    s_.events.MainFlowStarted.Raise();
    s_.fullScreenManager.PushInstantly(shared_from_this());
    s_.mainViewController.CreateMainView();
    const Ref<IView> view(*s_.mainViewController.GetMainView());
    co_yield FiberHelper::RunParallel(
        {s_.viewStack.PushView(view, Animate::Yes),
         s_.transitionController.RemoveAllTransitionViews(Animate::Yes)});
    for (;;) co_yield NextStep;
}

Routine MainFlow::ScreenAcquired() {
    ShowMainView(true);
    s_.events.MainFlowResumed.Raise();
    if (s_.mainViewController.GetMainView())
        co_yield s_.transitionController.RemoveAllTransitionViews(Animate::Yes);
}

void MainFlow::ScreenLost() { ShowMainView(false); }

// It stays on the stack; only nobody sees it.
void MainFlow::ShowMainView(bool visible) const {
    const MainView* const view = s_.mainViewController.GetMainView();
    const auto layer = view ? s_.viewStack.FindLayer(*view) : nullptr;
    if (layer && layer->GetCamera() && layer->GetCamera()->VellumCamera())
        layer->GetCamera()->VellumCamera()->SetEnabled(visible);
}

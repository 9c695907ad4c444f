#include "MainFlow.h"

#include "engine/host/shown_template.h"

Routine MainFlow::Run() {
    fullScreenManager_.PushInstantly(shared_from_this());
    for (;;) co_yield NextStep;
}

void MainFlow::OnExit() { ScreenLost(); }

Routine MainFlow::ScreenAcquired() {
    mainView_ = ShowTemplate("MainFlow/MainView");
    co_return;
}

void MainFlow::ScreenLost() {
    if (mainView_) mainView_->Scene().Destroy();
}

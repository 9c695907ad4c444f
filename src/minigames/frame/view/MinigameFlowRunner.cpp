#include "MinigameFlowRunner.h"

#include "minigames/frame/IMinigameFlowEvents.h"
#include "story/cameras/ILocationCamera.h"

Routine MinigameFlowRunner::Run() {
    co_yield IFlow::OnExit([this] {
        minigameFlow_->OnExit();
        Restore();
        services_.events.FlowStopped.Raise(*minigameFlow_);
    });
    services_.events.FlowStarted.Raise(*minigameFlow_);
    Hide();
    co_yield minigameFlow_->Run();
}

void MinigameFlowRunner::Hide() {
    hidCamera_ = services_.locationCamera.IsActive();
    if (hidCamera_) services_.locationCamera.SetActive(false);
    views_.HideAll();
    places_.HideAll();
}

void MinigameFlowRunner::Restore() {
    views_.Restore();
    places_.Restore();
    if (std::exchange(hidCamera_, false)) services_.locationCamera.SetActive(true);
}

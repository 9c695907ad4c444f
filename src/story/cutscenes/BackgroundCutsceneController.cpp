#include "BackgroundCutsceneController.h"

#include "story/locations/ILocationSwitcher.h"

Routine BackgroundCutsceneController::WaitForLocation() const {
    while (locationSwitcher_.IsSwitching()) co_yield NextStep;
}

Routine BackgroundCutsceneController::Stop() {
    const int request = ++newestRequest_;
    co_yield WaitForLocation();
    if (request == newestRequest_) cutsceneFiber_.Terminate();
}

Routine BackgroundCutsceneController::StartCutsceneFromId(std::string cutsceneId) {
    const int request = ++newestRequest_;
    co_yield WaitForLocation();
    if (request != newestRequest_) co_return;
    EnumeratorResult<CutsceneResult> made;
    co_yield cutsceneFactory_.CreateFromId(std::move(cutsceneId), made);
    const std::shared_ptr<Cutscene> cutscene = made.value.scene;
    if (!cutscene || request != newestRequest_) co_return;
    cutscene->SetSkipController(unusedSkipController_);
    co_yield cutscene->ResolveDependencies();
    co_yield WaitForLocation();  // the previous scene may have begun to switch places
    if (request != newestRequest_) co_return;

    controllerEvents_.WillStart.Raise(*cutscene);
    cutsceneFiber_.Start(cutscene->Run());
    cutsceneFiber_.Step();
    // Waits until the first record has begun, because it switches to the scene's place. If a later
    // record did that, players would first see the old place.
    while (request == newestRequest_ && !cutscene->CurrentAction() &&
           !cutsceneFiber_.IsTerminated())
        co_yield NextStep;
    co_yield NextStep;
    co_yield WaitForLocation();
}

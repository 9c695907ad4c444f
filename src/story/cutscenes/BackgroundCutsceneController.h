/*
 * Plays a scene on a fiber of its own, or stops it, once no switch of location is going on. Each
 * request takes a new number and gives up after a wait if a newer one has come.
 */
#pragma once
#include "CutsceneSystem.h"
#include "IBackgroundCutsceneController.h"

struct ILocationSwitcher;

class BackgroundCutsceneController final : public IBackgroundCutsceneController {
public:
    BackgroundCutsceneController(ICutsceneFactory& cutsceneFactory,
                                 IBackgroundCutsceneControllerEvents& controllerEvents,
                                 const ILocationSwitcher& locationSwitcher)
        : cutsceneFactory_(cutsceneFactory),
          controllerEvents_(controllerEvents),
          locationSwitcher_(locationSwitcher) {}

    Routine Stop() override;
    Routine StartCutsceneFromId(std::string cutsceneId) override;

private:
    Routine WaitForLocation() const;

    ICutsceneFactory& cutsceneFactory_;
    IBackgroundCutsceneControllerEvents& controllerEvents_;
    const ILocationSwitcher& locationSwitcher_;
    int newestRequest_ = 0;  // counts starts and stops, because only the latest one takes effect
    // A scene calls this while it plays and when it is cut short, so it's declared before the
    // fiber and outlives it.
    SkipController unusedSkipController_;
    Fiber cutsceneFiber_;
};

#include "EnergySavingManagement.h"

#include "FPSManagementSettingsGetter.h"
#include "engine/input/input.h"
#include "foundation/time/clock.h"

#include <algorithm>

static constexpr double secondsOfAnswer = 2;

EnergySavingManagement::EnergySavingManagement(const FPSManagementSettingsGetter& settings,
                                               const DynamicFPSContextProviderRegistry& registry)
    : settings_(settings), registry_(registry) {
    fiber_.Start(Run());
}

Routine EnergySavingManagement::Run() {
    co_yield Fiber::Wait(settings_.Settings().EnergySavingModeDelaySeconds);
    while (true) {
        inEnergySavingMode_ = CanSave();
        if (!inEnergySavingMode_)
            co_yield Fiber::Wait(settings_.Settings().EnergySavingModeDelaySeconds);
        co_yield NextStep;
    }
}

bool EnergySavingManagement::CanSave() {
    return settings_.Settings().EnableEnergySavingFrameRateAdjustment && !AllFramesNeeded();
}

bool EnergySavingManagement::AllFramesNeeded() {
    const double now = frameClock.unscaledTime;
    if (input.AnythingHeld() || input.AnythingWentDown() || input.wheel.y != 0)
        answersUntil_ = now + secondsOfAnswer;
    return now < answersUntil_ || std::ranges::any_of(registry_.IterateProviders(),
                                                      &IDynamicFPSContextProvider::RequireHighFPS);
}

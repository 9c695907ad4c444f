#include "EnergySavingManagement.h"

#include "FPSManagementSettingsGetter.h"
#include "engine/input/input.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <utility>

static constexpr double secondsOfAnswer = 2, secondsUntilAlone = 60;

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
    if (input.AnythingHeld() || input.AnythingPressed() || input.wheel.y != 0)
        answersUntil_ = now + secondsOfAnswer;
    const bool needed =
        now < answersUntil_ || std::ranges::any_of(registry_.IterateProviders(),
                                                   &IDynamicFPSContextProvider::RequireHighFPS);
    if (std::exchange(pointer_, input.pointer) != input.pointer || needed) lastSign_ = now;
    return needed;
}

bool EnergySavingManagement::IsLeftAlone() const {
    return inEnergySavingMode_ && frameClock.unscaledTime > lastSign_ + secondsUntilAlone;
}

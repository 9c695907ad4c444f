#include "EnergySavingManagement.h"

#include "FPSManagementSettingsGetter.h"
#include "engine/input/input.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <utility>

static constexpr double secondsAfterInput = 2, secondsUntilAway = 60;

EnergySavingManagement::EnergySavingManagement(const FPSManagementSettingsGetter& settings,
                                               const DynamicFPSContextProviderRegistry& registry)
    : settings_(settings), registry_(registry) {
    fiber_.Start(Run());
}

Routine EnergySavingManagement::Run() {
    co_yield Fiber::Wait(settings_.Settings().EnergySavingModeDelaySeconds);
    while (true) {
        inEnergySavingMode_ = CanSaveEnergy();
        if (!inEnergySavingMode_)
            co_yield Fiber::Wait(settings_.Settings().EnergySavingModeDelaySeconds);
        co_yield NextStep;
    }
}

bool EnergySavingManagement::CanSaveEnergy() {
    return settings_.Settings().EnableEnergySavingFrameRateAdjustment && !NeedsAllFrames();
}

bool EnergySavingManagement::NeedsAllFrames() {
    const double now = frameClock.unscaledTime;
    if (input.IsAnythingHeld() || input.IsAnythingPressed() || input.wheel != Vector2())
        fullSpeedUntil_ = now + secondsAfterInput;
    const bool needed =
        now < fullSpeedUntil_ || std::ranges::any_of(registry_.IterateProviders(),
                                                     &IDynamicFPSContextProvider::RequireHighFPS);
    if (std::exchange(pointer_, input.pointer) != input.pointer || needed || input.IsInUse())
        lastActivity_ = now;
    return needed;
}

bool EnergySavingManagement::IsPlayerAway() const {
    return inEnergySavingMode_ && frameClock.unscaledTime > lastActivity_ + secondsUntilAway;
}

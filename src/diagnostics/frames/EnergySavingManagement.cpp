#include "EnergySavingManagement.h"

#include "FPSManagementSettingsGetter.h"
#include "engine/input/input.h"

#include <algorithm>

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

bool EnergySavingManagement::CanSave() const {
    return settings_.Settings().EnableEnergySavingFrameRateAdjustment && !input.AnythingHeld() &&
           !AllFramesNeeded();
}

bool EnergySavingManagement::AllFramesNeeded() const {
    return std::ranges::any_of(registry_.IterateProviders(),
                               &IDynamicFPSContextProvider::RequireHighFPS);
}

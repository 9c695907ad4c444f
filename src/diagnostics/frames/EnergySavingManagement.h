// Decides when only some frames are drawn: when there is no input, and nothing needs all of them.
// Checks now and then whether saving can begin, and in each frame whether it has to end.
#pragma once
#include "IDynamicFPSContextProvider.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/vector.h"

#include <vector>

class FPSManagementSettingsGetter;

class DynamicFPSContextProviderRegistry : public IDynamicFPSContextProviderRegistry {
public:
    void RegisterContextProvider(const IDynamicFPSContextProvider& provider) override {
        providers_.push_back(&provider);
    }
    const std::vector<const IDynamicFPSContextProvider*>& IterateProviders() const {
        return providers_;
    }

private:
    std::vector<const IDynamicFPSContextProvider*> providers_;
};

class EnergySavingManagement {
public:
    EnergySavingManagement(const FPSManagementSettingsGetter& settings,
                           const DynamicFPSContextProviderRegistry& registry);

    bool InEnergySavingMode() const { return inEnergySavingMode_; }
    // True if something needs all frames now, or if there was input in the last two seconds. Call
    // this in each frame.
    bool NeedsAllFrames();
    // True in energy-saving mode, if for a minute there was no input and nothing has needed all
    // frames.
    bool IsPlayerAway() const;

private:
    Routine Run();
    bool CanSaveEnergy();

    const FPSManagementSettingsGetter& settings_;
    const DynamicFPSContextProviderRegistry& registry_;
    bool inEnergySavingMode_ = false;
    double fullSpeedUntil_ = 0, lastActivity_ = 0;
    Vector2 pointer_;
    Fiber fiber_;
};

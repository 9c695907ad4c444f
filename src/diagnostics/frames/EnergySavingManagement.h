// Decides when only some frames are drawn: nobody touches anything, and nothing asks for all of
// them. It looks for that now and then, and for the opposite in each frame.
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
    // Something asks for them right now, or a tap has just set it off. Asked in each frame.
    bool AllFramesNeeded();
    // For a minute nobody has touched anything, and nothing has asked for all frames.
    bool IsLeftAlone() const;

private:
    Routine Run();
    bool CanSave();

    const FPSManagementSettingsGetter& settings_;
    const DynamicFPSContextProviderRegistry& registry_;
    bool inEnergySavingMode_ = false;
    double answersUntil_ = 0, lastSign_ = 0;
    Vector2 pointer_;
    Fiber fiber_;
};

// Begins and ends the runs of one type of live feature.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct ActivatedFeatureInstanceData;

struct IFeatureActivation {
    virtual ~IFeatureActivation() = default;

    virtual std::string FeatureID() const = 0;  // of the active run; empty if there is none
    virtual void ActivateFeature() = 0;
    virtual void ActivateLocalFeature() = 0;
    virtual void DeactivateFeature() = 0;
    virtual bool ShouldActivateFeature() const = 0;
    virtual bool ShouldActivateLocalFeature(int unlockedLevelIndex) const = 0;
    virtual bool ShouldDeactivateFeature() const = 0;
    virtual bool HasActiveFeature() const = 0;
    virtual int GetSecondsLeft() const = 0;  // -1 if no run is active
    virtual bool FeatureEnabled() const = 0;

    Event<ActivatedFeatureInstanceData&> FeatureActivated;    // begun by this object, and set up
    Event<ActivatedFeatureInstanceData&> FeatureDeactivated;  // ended on this device, by any code
};

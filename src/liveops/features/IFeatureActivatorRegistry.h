// Each time the player comes back to the main screen, live features decide whether a run begins or
// ends now.
#pragma once
#include "IFeatureActivation.h"

#include <string_view>

struct IFeatureActivator {
    virtual ~IFeatureActivator() = default;
    virtual void Run() = 0;
};

struct IFeatureActivatorRegistry {
    virtual ~IFeatureActivatorRegistry() = default;
    // Call this while modules are built. Activators run in the order in which they're registered,
    // and must live as long as the program.
    virtual void Register(IFeatureActivator& featureActivator) = 0;
};

// Both are raised with the activator's class name.
struct IFeatureActivatorEvents {
    virtual ~IFeatureActivatorEvents() = default;
    Event<std::string_view> BeforeFeatureActivated, AfterFeatureActivated;
};

// Ends the active run when it's due. If no run is active, begins one when possible. Derive a class
// for each feature, because the events report the class name.
class FeatureActivator : public IFeatureActivator {
public:
    explicit FeatureActivator(IFeatureActivation& activation) : activation_(activation) {}

    void Run() override {
        if (activation_.HasActiveFeature()) {
            if (activation_.ShouldDeactivateFeature()) activation_.DeactivateFeature();
        } else if (activation_.ShouldActivateFeature()) {
            activation_.ActivateFeature();
        }
    }

private:
    IFeatureActivation& activation_;
};

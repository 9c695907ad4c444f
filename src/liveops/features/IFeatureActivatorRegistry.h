// Each time the player comes back to the main screen, every feature decides whether a run begins or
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
    // While modules are built. They run in this order, and must live as long as the program.
    virtual void Register(IFeatureActivator& featureActivator) = 0;
};

// With the activator's class name.
struct IFeatureActivatorEvents {
    virtual ~IFeatureActivatorEvents() = default;
    Event<std::string_view> BeforeFeatureActivated, AfterFeatureActivated;
};

// What most of them do. Each feature derives a class of its own name from it.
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

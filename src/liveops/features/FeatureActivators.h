// Runs the activators of all features, one after another.
#pragma once
#include "IFeatureActivatorRegistry.h"
#include "IFeatureActivatorRunner.h"
#include "foundation/collections/contains.h"
#include "foundation/records/type_name.h"

#include <vector>

class FeatureActivators : public IFeatureActivatorRegistry,
                          public IFeatureActivatorEvents,
                          public IFeatureActivatorRunner {
public:
    void Register(IFeatureActivator& featureActivator) override {
        if (!Contains(activators_, &featureActivator)) activators_.push_back(&featureActivator);
    }

    void Run() override {
        for (IFeatureActivator* const activator : std::vector(activators_)) {
            const std::string name = SimpleNameOf(typeid(*activator));
            BeforeFeatureActivated.Raise(name);
            activator->Run();
            AfterFeatureActivated.Raise(name);
        }
    }

private:
    std::vector<IFeatureActivator*> activators_;
};

// A small button for any screen. It opens the view that explains how a feature works.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"

#include <map>

class ProgressionFeatureInfoButtonLifecycleHandler;
class ProgressionFeatureViewController;

class ProgressionFeatureInfoButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(ProgressionFeatureInfoButtonLifecycleHandler& handler) { handler_ = &handler; }

private:
    std::string featureId_;
    ProgressionFeatureInfoButtonLifecycleHandler* handler_ = nullptr;
};

// Serves all features. Shows one view at a time, independently of the flow stack.
class ProgressionFeatureInfoButtonLifecycleHandler
    : ComponentLifecycleHandler<ProgressionFeatureInfoButton> {
public:
    ProgressionFeatureInfoButtonLifecycleHandler()
        : ComponentLifecycleHandler(InitializationTiming::Creation) {}

    void RegisterViewController(ProgressionFeatureViewController& viewController,
                                const std::string& featureId) {
        viewControllers_[featureId] = &viewController;
    }
    void OnPressed(const std::string& featureId);

private:
    void InitializeComponent(ProgressionFeatureInfoButton& button) override {
        button.Initialize(*this);
    }

    std::map<std::string, ProgressionFeatureViewController*> viewControllers_;
    Fiber fiber_;
};

// Shows on a label how much time a feature has left.
#pragma once
#include "IFeatureTimer.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

#include <map>

class Text;

class FeatureTimerRegistry : public IFeatureTimerRegistry {
public:
    void RegisterFeatureTimer(IFeatureTimer& featureTimer) override;
    IFeatureTimer* GetFeatureTimer(std::string_view featureType) const override;

private:
    std::map<std::string, IFeatureTimer*, std::less<>> featureTimers_;
};

class FeatureTimer : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { UpdateTimer(); }

    const std::string& FeatureType() const { return featureType_; }
    // If featureTimer is null, the label keeps the text from its template.
    void Initialize(IFeatureTimer* featureTimer);

private:
    void UpdateTimer();

    Ref<Text> timerText_;
    std::string featureType_;
    IFeatureTimer* featureTimer_ = nullptr;
    int lastSecondsLeft_ = -1;
};

// Connects each label when it's created, so the timer must be registered before that.
class FeatureTimerLifecycleHandler : ComponentLifecycleHandler<FeatureTimer> {
public:
    explicit FeatureTimerLifecycleHandler(const IFeatureTimerRegistry& timers)
        : ComponentLifecycleHandler(InitializationTiming::Creation), timers_(timers) {}

private:
    void InitializeComponent(FeatureTimer& timer) override {
        timer.Initialize(timers_.GetFeatureTimer(timer.FeatureType()));
    }
    const IFeatureTimerRegistry& timers_;
};

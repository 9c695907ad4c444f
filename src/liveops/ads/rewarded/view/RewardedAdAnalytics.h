// Tells analytics of the offers that players see, and everybody else of their buttons.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct AdRewards;
struct IRewardedVideoAnalytics;

struct IRewardedAdAnalytics {
    virtual ~IRewardedAdAnalytics() = default;
    // Nothing without rewards.
    virtual void PlacementDisplayedEvent(const std::string& context, const AdRewards* rewards) = 0;
};

class RewardedAdAnalytics : public IRewardedAdAnalytics {
public:
    explicit RewardedAdAnalytics(IRewardedVideoAnalytics& analytics) : analytics_(analytics) {}
    void PlacementDisplayedEvent(const std::string& context, const AdRewards* rewards) override;

private:
    IRewardedVideoAnalytics& analytics_;
};

// With the place and what its next video pays.
struct IRewardedAdWidgetDisplayedEvents {
    virtual ~IRewardedAdWidgetDisplayedEvents() = default;
    Event<const std::string&, const AdRewards&> OnWidgetDisplayed;
};

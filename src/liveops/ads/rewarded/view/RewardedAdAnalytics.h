// Reports the offers that players see: to analytics, and as an event to the rest of the game.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct AdRewards;
struct IRewardedVideoAnalytics;

struct IRewardedAdAnalytics {
    virtual ~IRewardedAdAnalytics() = default;
    // Does nothing if rewards is null.
    virtual void PlacementDisplayedEvent(const std::string& context, const AdRewards* rewards) = 0;
};

class RewardedAdAnalytics : public IRewardedAdAnalytics {
public:
    explicit RewardedAdAnalytics(IRewardedVideoAnalytics& analytics) : analytics_(analytics) {}
    void PlacementDisplayedEvent(const std::string& context, const AdRewards* rewards) override;

private:
    IRewardedVideoAnalytics& analytics_;
};

// Raised when the button for a video appears, with the place and the rewards for its next video.
struct IRewardedAdWidgetDisplayedEvents {
    virtual ~IRewardedAdWidgetDisplayedEvents() = default;
    Event<const std::string&, const AdRewards&> OnWidgetDisplayed;
};

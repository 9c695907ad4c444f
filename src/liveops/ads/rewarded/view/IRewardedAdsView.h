// For views with room for a rewarded video's button.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>

class Node;
struct GameItemsPackage;

struct IRewardedAdsWidget {
    virtual ~IRewardedAdsWidget() = default;
    Event<> Clicked;

    virtual Node& Widget() = 0;
    virtual bool SupportsContext(std::string_view context) const = 0;
    virtual void AnimateFadeIn() = 0;
    virtual void AnimateFadeOut() = 0;
    virtual void AnimateRewardsReceived(const GameItemsPackage& package) = 0;
    virtual Routine WaitForAnimationToFinish() = 0;
};

struct IRewardedAdsView {
    virtual ~IRewardedAdsView() = default;
    virtual std::string SupportsAdsWidgetContext() const = 0;  // the place; empty: no button now
    virtual void PositionAdsWidget(IRewardedAdsWidget& widget) = 0;
};

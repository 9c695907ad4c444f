// A view with a place for the button of a rewarded video.
#pragma once
#include <string>

class Node;

struct IRewardedAdsWidget {
    virtual ~IRewardedAdsWidget() = default;
    virtual Node& Widget() = 0;
};

struct IRewardedAdsView {
    virtual ~IRewardedAdsView() = default;
    virtual std::string SupportsAdsWidgetContext() const = 0;  // empty: not now
    virtual void PositionAdsWidget(IRewardedAdsWidget& widget) = 0;
};

// Reports to analytics when the player looks at the tooltip of a reward.
#pragma once
#include "ITooltipListener.h"
#include "analytics/events/AnalyticsEvent.h"

struct IAnalytics;

struct TooltipEvent : BasicEvent {
    TooltipEvent() = default;
    explicit TooltipEvent(const TooltipShownDTO& shown);

    OptionalParam<std::string> FeatureInstanceID;
    RequiredParam<std::string> FeatureType;
    OptionalParam<std::string> SubFeatureName;
    RequiredParam<int> RewardID, RewardQuantity;
    OptionalParam<std::string> RewardContext;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

class TooltipListener : public ITooltipListener {
public:
    explicit TooltipListener(IAnalytics& analytics) : analytics_(analytics) {}
    void TooltipShown(const TooltipShownDTO& tooltipShownDTO) override;

private:
    IAnalytics& analytics_;
};

#include "TooltipListener.h"

#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"

TooltipEvent::TooltipEvent(const TooltipShownDTO& shown)
    : FeatureInstanceID(shown.FeatureInstanceID),
      FeatureType(shown.FeatureType),
      SubFeatureName(shown.SubFeatureName),
      RewardID(shown.RewardID),
      RewardQuantity(shown.RewardQuantity),
      RewardContext(shown.RewardContext) {}

EventInfo TooltipEvent::Info() const {
    return {
        .name = "Tooltip",
        .category = "RewardsFlow",
        .description = "The Tooltip event is sent everytime a tooltip with a reward is pressed"};
}

void TooltipEvent::Members(MemberList& m) {
    m("FeatureInstanceID", FeatureInstanceID);
    m("FeatureType", FeatureType);
    m("SubFeatureName", SubFeatureName);
    m("RewardID", RewardID);
    m("RewardQuantity", RewardQuantity);
    m("RewardContext", RewardContext);
    BasicEvent::Members(m);
}

void TooltipListener::TooltipShown(const TooltipShownDTO& tooltipShownDTO) {
    analytics_.LogEvent(TooltipEvent(tooltipShownDTO));
}

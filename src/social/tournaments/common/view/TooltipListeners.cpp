#include "TooltipListeners.h"

#include "liveops/features/IFeatureActivation.h"
#include "liveops/features/IFeatureTypeHandler.h"

namespace tournaments {
void TooltipServices::LogTooltipShown(int rewardId, int rewardQuantity,
                                      const char* subFeature) const {
    tooltips.TooltipShown(
        TooltipShownDTO::Builder(std::string(handler.FeatureType()), rewardId, rewardQuantity)
            .SetFeatureInstanceID(activation.FeatureID())
            .SetSubFeatureName(subFeature)
            .Build());
}
}  // namespace tournaments

#include "CustomizationItemRewardIcon.h"
#include "RarityIcon.h"
#include "RarityPivot.h"
#include "RewardCategoryWidget.h"
#include "engine/node/component_classes.h"

void RegisterRarityClasses() {
    RegisterComponent<CustomizationItemRewardIcon>("CustomizationItemRewardIcon");
    RegisterComponent<RarityIcon>("RarityIcon");
    RegisterComponent<RarityPivot>("RarityPivot");
    RegisterComponent<RewardCategoryWidget>("RewardCategoryWidget");
}

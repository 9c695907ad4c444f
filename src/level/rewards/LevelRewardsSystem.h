// Creates the objects that choose and grant presents from levels, and those that show which present
// is at stake.
#pragma once
#include "LevelRewardWidgets.h"
#include "LevelRewards.h"

class LevelRewardsSystemBuilder {
public:
    LevelRewardsSystemBuilder(IMainProgressionModel& mainProgression,
                              IConfigGetter<LevelRewardsConfig>& config,
                              IGameItemsDistributor& distributor, ILevelAttemptsTracker& attempts,
                              IVisualRewardFactory& visualRewardFactory,
                              ILevelSessionEvents& events,
                              ILevelRewardsContextDecisions& contextDecisions,
                              ILevelRewardsModel& model, IUserSettings& userSettings,
                              IConsequenceRegistry& consequences)
        : levelRewardGetter(mainProgression, config, attempts, model),
          giver(levelRewardGetter, distributor, visualRewardFactory, events, model,
                contextDecisions, userSettings),
          widgets_(model, levelRewardGetter, mainProgression),
          consequence_(contextDecisions, levelRewardGetter, consequences) {}

    LevelRewardGetter levelRewardGetter;
    LevelRewardsGiver giver;

private:
    LevelRewardWidgetController widgets_;
    LevelRewardConsequence consequence_;
};

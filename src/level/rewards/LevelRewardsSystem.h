// Presents of levels, from their choice to their display.
#pragma once
#include "LevelRewardWidgets.h"
#include "LevelRewards.h"
#include "LevelRewardsSequence.h"

class LevelRewardsSystemBuilder {
public:
    LevelRewardsSystemBuilder(IMainProgressionModel& mainProgression,
                              IConfigGetter<LevelRewardsConfig>& config,
                              IGameItemsDistributor& distributor, ILevelAttemptsTracker& attempts,
                              IRewardWidgetControllerFactory& rewardWidgetControllerFactory,
                              IVisualRewardFactory& visualRewardFactory,
                              ILevelSessionEvents& events,
                              ILevelRewardsContextDecisions& contextDecisions,
                              ILevelRewardsModel& model, IConsequenceRegistry& consequences,
                              IGameItemAmountGetter& held)
        : levelRewardGetter(mainProgression, config, attempts, model),
          giver(levelRewardGetter, distributor, visualRewardFactory, events, model,
                contextDecisions),
          levelRewardsSequenceFactory(rewardWidgetControllerFactory, giver, held),
          widgets_(model, levelRewardGetter, mainProgression),
          consequence_(contextDecisions, levelRewardGetter, consequences) {}

    LevelRewardGetter levelRewardGetter;
    LevelRewardsGiver giver;
    LevelRewardsSequenceFactory levelRewardsSequenceFactory;

private:
    LevelRewardWidgetController widgets_;
    LevelRewardConsequence consequence_;
};

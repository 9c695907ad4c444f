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
                              ILevelRewardsModel& model, IConsequenceRegistry& consequences)
        : levelRewardGetter(mainProgression, config, attempts, model),
          giver_(levelRewardGetter, distributor, visualRewardFactory, events, model,
                 contextDecisions),
          levelRewardsSequenceFactory(rewardWidgetControllerFactory, giver_),
          widgets_(model, levelRewardGetter, mainProgression),
          consequence_(contextDecisions, levelRewardGetter, consequences) {}

    LevelRewardGetter levelRewardGetter;

private:
    LevelRewardsGiver giver_;

public:
    LevelRewardsSequenceFactory levelRewardsSequenceFactory;

private:
    LevelRewardWidgetController widgets_;
    LevelRewardConsequence consequence_;
};

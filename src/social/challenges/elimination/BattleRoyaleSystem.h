// Connects the rules of the elimination challenge. The presentation has the views, and reports when
// the player has won or lost a level.
#pragma once
#include "BattleRoyaleActivator.h"
#include "BattleRoyaleSprints.h"
#include "EliminationAlgorithms.h"

class BattleRoyaleSystem {
public:
    BattleRoyaleSystem(IFeatureManager& featureManager,
                       const IMainProgressionModel& mainProgression,
                       const IConfigGetter<BattleRoyaleConfig>& config, ITimeTracker& timeTracker,
                       IGameItemsDistributor& gameItemsDistributor,
                       const IBattleRoyaleUpcomingLevelsRepository& upcomingLevels,
                       IAnalytics& analytics)
        : activation_(mainProgression, config, featureManager, featureHandler, analytics),
          activator(activation_),
          state(featureManager, featureHandler),
          elimination(state, upcomingLevels),
          sprints(state, activator, elimination, events, activation_, timeTracker),
          rewards(state, gameItemsDistributor, events, featureManager) {}

    BattleRoyaleFeatureHandler featureHandler;
    IBattleRoyaleEvents events;

private:
    BattleRoyaleActivation activation_;

public:
    BattleRoyaleActivator activator;
    BattleRoyalePersistedState state;
    BattleRoyalePlayerElimination elimination;
    BattleRoyaleSprints sprints;
    BattleRoyaleRewards rewards;
};

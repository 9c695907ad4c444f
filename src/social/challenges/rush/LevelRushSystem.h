// Connects the rules of the mail run. LevelRushProgression is notified of a new run before any
// view.
#pragma once
#include "LevelRushActivator.h"
#include "LevelRushAnalytics.h"
#include "LevelRushClientAssets.h"
#include "LevelRushClientLevelResult.h"
#include "LevelRushProgression.h"

// Connects the rules to the rest of the game: the results of levels, and the downloaded art.
struct LevelRushClientIntegrationsSystem {
    LevelRushClientIntegrationsSystem(ILevelSessionEvents& sessions,
                                      const FeatureAssetsServices& assets)
        : levelResults(sessions), clientAssets(assets) {}

    LevelRushClientLevelResult levelResults;
    LevelRushClientAssets clientAssets;
};

class LevelRushSystem {
public:
    LevelRushSystem(IAnalytics& analytics, IFeatureManager& featureManager,
                    const IMainProgressionModel& mainProgression,
                    const IConfigGetter<LevelRushConfig>& config,
                    ILevelRushClientLevelResult& levelResults,
                    const ILevelRushClientAssets& clientAssets)
        : activation_(mainProgression, config, featureManager, handler_, analytics),
          activator(activation_, clientAssets),
          state(featureManager, handler_),
          progression(config, levelResults, state, activator),
          rewards(state),
          previewQuery(mainProgression, activator, config),
          analytics_(activator, progression, progression, rewards, analytics) {}

private:
    LevelRushFeatureHandler handler_;
    LevelRushActivation activation_;

public:
    LevelRushActivator activator;
    LevelRushPersistedState state;
    LevelRushProgression progression;
    LevelRushRewards rewards;
    LevelRushPreviewQuery previewQuery;

private:
    const LevelRushAnalytics analytics_;
};

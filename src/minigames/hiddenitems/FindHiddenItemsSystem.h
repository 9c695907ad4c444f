// Creates and connects the rules of the attic, except for the brooms that players get for levels.
#pragma once
#include "FindHiddenItemsActivator.h"
#include "FindHiddenItemsProgression.h"
#include "HiddenItemsAnalytics.h"
#include "HiddenItemsPlay.h"

// Members are created in the order of their declaration, and later ones get references to earlier
// ones. That is why public and private parts alternate: grouping them by access would pass on
// objects that don't exist yet.
class FindHiddenItemsSystem {
public:
    FindHiddenItemsSystem(IFeatureManager& featureManager,
                          const IMainProgressionModel& mainProgression,
                          const IConfigGetter<FindHiddenItemsConfig>& config,
                          const HiddenItemsPlayServices& services, const IAccount& account,
                          IFindHiddenItemsContent& content, IAnalytics& analytics)
        : activation_(mainProgression, config, featureManager, handler_, content, analytics),
          activator(activation_),
          hiddenItemsAnalytics(analytics, activator),
          state_(featureManager, handler_),
          gameboardState_(state_),
          hasher_(activator, account),
          gameboards_(gameboardState_, hasher_, state_),
          progression(hiddenItemsEvents, activator, state_, gameboards_, content,
                      services.inventory),
          rewards(state_, hiddenItemsEvents),
          play(services, content, activator, progression, rewards, hiddenItemsEvents,
               gameboardState_, gameboards_, hiddenItemsAnalytics) {}

private:
    // First, because the activation and the persisted state both refer to it.
    FindHiddenItemsFeatureHandler handler_;
    FindHiddenItemsActivation activation_;

public:
    FindHiddenItemsActivator activator;
    // Must precede progression, which connects to GameboardCleared in its constructor.
    IHiddenItemsEvents hiddenItemsEvents;
    HiddenItemsAnalytics hiddenItemsAnalytics;

private:
    // The controller, the factory, progression and rewards share this one, so they read and change
    // the same run.
    FindHiddenItemsPersistedState state_;
    FindHiddenItemsGameboardStateController gameboardState_;
    const HiddenItemsFeatureInstanceHasher hasher_;
    // Shared by progression, which counts heaps with it, and by play.
    const FindHiddenItemsGameboardFactory gameboards_;

public:
    FindHiddenItemsProgression progression;
    FindHiddenItemsRewards rewards;
    // Last, since it refers to most of the objects above, and so it's destroyed before them.
    HiddenItemsPlay play;
};

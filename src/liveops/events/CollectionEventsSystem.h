// Everything that collection events need, except for boards and views.
#pragma once
#include "CollectionEventCondition.h"
#include "CollectionEvents.h"
#include "CollectionEventsListener.h"
#include "CollectionEventsLogger.h"
#include "ui/views/tutorials/TutorialRegistries.h"

// Owns the parts and connects them. They refer to each other, so the object must stay where it was
// built.
class CollectionEventsSystem {
    // Declared before collectionEvents, which keeps a reference to it. Members are initialised in
    // the order of their declaration, whatever the constructor's list says.
    const CollectionEventsFeatureInfo featureInfo_;

public:
    CollectionEventsSystem(IUserSettings& userSettings,
                           const IConfigGetter<CollectionEventsConfig>& config,
                           const IMainProgressionModel& mainProgression,
                           const IViewStack& viewStack, IAnalytics& analytics,
                           const ICollectionEventsAssetAvailability& assets,
                           const IFeatureCalendar& calendar, ILevelSessionEvents& levels,
                           TutorialConditionRegistry& tutorialConditions)
        : featureInfo_(config, mainProgression, assets),
          collectionEvents(userSettings, featureInfo_, calendar),
          logger_(analytics, collectionEvents),
          listener_(collectionEvents, levels, viewStack),
          tutorialCondition_(collectionEvents, userSettings) {
        tutorialConditions.Add(tutorialCondition_);
    }

    // Must stay above the members below: they connect to its events or refer to it, so they have
    // to be built after it and destroyed before it.
    CollectionEvents collectionEvents;

private:
    const CollectionEventsLogger logger_;
    const CollectionEventsListener listener_;
    CollectionEventCondition tutorialCondition_;
};

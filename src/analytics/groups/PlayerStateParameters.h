// The part of the global state that is about the player: level, lives, place in the game.
#pragma once
#include "analytics/events/StatefulParameters.h"

class EventClasses;
struct IActiveFeatureNames;
struct IAnalyticsContextProvider;
struct IConfigurationRepository;
struct IFlowStack;
struct IInventoryService;
struct ILevelSessionEvents;
struct IMainProgressionModel;

class StatefulParametersSystemComposer {
public:
    StatefulParametersSystemComposer(IAnalytics& analytics, const IInventoryService& inventory,
                                     const IConfigurationRepository& configuration,
                                     const IFlowStack& flowStack, ILevelSessionEvents& levels,
                                     const IMainProgressionModel& progression,
                                     const IAnalyticsContextProvider& context,
                                     const IActiveFeatureNames& features);

private:
    std::string levelSessionId_;  // empty outside of levels
    std::vector<Connection> levelEvents_;
    ComputedParameters parameters_;
};

void AddPlayerStateParameters(EventClasses& events);

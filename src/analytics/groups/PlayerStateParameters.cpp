/*
 * Feeds the player's situation into the analytics as named global state. AddPlayerStateParameters
 * declares the name, type and description of each parameter, and the composer gives the same names
 * a callback that returns the value, mostly from a service. A new parameter therefore needs an
 * entry in both. The one value kept here is the id of the level session, which level events set
 * and clear.
 */
#include "PlayerStateParameters.h"

#include "analytics/events/EventClasses.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/flows/flow_stack.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/features/IActiveFeatureNames.h"

StatefulParametersSystemComposer::StatefulParametersSystemComposer(
    IAnalytics& analytics, const IInventoryService& inventory,
    const IConfigurationRepository& configuration, const IFlowStack& flowStack,
    ILevelSessionEvents& levels, const IMainProgressionModel& progression,
    const IAnalyticsContextProvider& context, const IActiveFeatureNames& features)
    : parameters_(analytics) {
    // Wraps each reader so that ints and strings end up in the same ParameterValue. The reader is
    // copied, but the services it refers to are not, so they must outlive parameters_.
    const auto add = [this](const char* name, auto read) {
        parameters_.Add(name, [read] { return ParameterValue{read()}; });
    };
    add("ConfigVersion", [&configuration] { return configuration.GetVersion(); });
    add("FlowLocation", [&flowStack] { return MakeFlowStackAsPath(flowStack); });
    add("Context", [&context] { return context.CreateContextString(); });
    add("UserLives", [&inventory] { return inventory.GetAmount(InventoryItem::Life); });
    // Read through this, so the composer must stay at its address. levelSessionId_ is declared
    // before parameters_ and so is destroyed after it.
    add("LevelSessionId", [this] { return levelSessionId_; });
    add("AvailableMainMapLevels", [] { return 0; });
    // Turns progress into the number of the level to play: a progress of 11 is sent as level 12.
    add("UserProgression", [&progression] { return progression.GetProgress() + 1; });
    add("AllActiveFeatureTypes",
        [&features] { return features.GetCommaSeparatedListOfActiveFeatureTypes(); });
    add("AllActiveFeatureInstances",
        [&features] { return features.GetCommaSeparatedListOfActiveFeatureIds(); });

    levelEvents_.push_back(levels.SessionStarted.Connect(
        [this](const ILevelSessionData& session) { levelSessionId_ = session.SessionId(); }));
    // The two events have the same type, which lets one loop connect both. They cover a session
    // that ends and one that's left before an attempt.
    for (auto* const end : {&levels.SessionEnded, &levels.AbandonedPreAttempt})
        levelEvents_.push_back(end->Connect([this](const auto&) { levelSessionId_.clear(); }));
    // This event has no argument, so it doesn't fit the loop above. Clearing an id that's already
    // empty changes nothing.
    levelEvents_.push_back(
        levels.LevelWillBeDestroyed.Connect([this] { levelSessionId_.clear(); }));
}

// Needs just the registry and no services, so it doesn't depend on a composer being built.
void AddPlayerStateParameters(EventClasses& events) {
    constexpr auto Int = ParameterType::Int, String = ParameterType::String;
    const auto add = [&](const char* name, ParameterType type, const char* description) {
        events.AddGlobalState({name, type, false, description});
    };
    add("ConfigVersion", Int, "The version number of the current game configuration.");
    add("FlowLocation", String,
        "A path of flows, that contains all currently active flows for the user");
    add("Context", String, "The current context in which the user has started playing the game.");
    add("UserLives", Int, "The amount of lives the user has.");
    add("LevelSessionId", String,
        "Unique identifier that defines a level playing session. A session can be started from any "
        "given point in the game, but will in most cases start as soon as the player clicks the "
        "play button. The session ends when we receive a final level playing result, such as "
        "LeftPreAttempt, Abandoned, Won or Failed.");
    add("AvailableMainMapLevels", Int, "");
    add("UserProgression", Int, "The highest level human number that the user can play.");
    add("AllActiveFeatureTypes", String,
        "A comma-separated list of all the user's currently active types of features.");
    add("AllActiveFeatureInstances", String,
        "A comma-separated list of all the user's currently active feature instances.");
}

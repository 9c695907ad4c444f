/*
 * Adds two console commands: one prints the places of the current episode and whether their scenes
 * are loaded and shown, the other goes to one of them. To switch, it checks the id, loads the
 * scene of the place, and then plays a scene made in memory with a single record, so the switch
 * takes the same path as one within the story. The episode is looked up again at each call, so the
 * commands follow it when it changes. An unknown place or a failed load is reported through
 * Commands::Fail.
 */
#include "LocationCommands.h"

#include "CutsceneSystem.h"
#include "LocationActions.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/locations/ISceneLoader.h"

#include <algorithm>

namespace {
NAMED_ENUM(WithTransition, on, off)

bool TryStep(Fiber& fiber, std::string& error) {
    // False means that the fiber is finished or that it has thrown. Only the text in error tells
    // the caller which.
    try {
        return fiber.Step();
    } catch (const std::exception& thrown) {
        error = thrown.what();
        return false;
    }
}
}  // namespace

LocationCommands::LocationCommands(Commands& commands, const CutsceneFactory& cutsceneFactory,
                                   const IEpisodeModel& episodeModel,
                                   const ILocationSwitcher& locationSwitcher,
                                   ISceneLoaderCache& loaderCache, ISceneLoaderEvents& loaderEvents)
    : commands_(commands),
      cutsceneFactory_(cutsceneFactory),
      episodeModel_(episodeModel),
      locationSwitcher_(locationSwitcher),
      loaderCache_(loaderCache),
      loaderEvents_(loaderEvents) {
    // Both commands capture this, so the object must exist for as long as they can be called.
    commands.Add("Locations.Print", "Prints the episode's places, their scenes and states",
                 [this] { Print(); });
    commands.Add("Locations.Switch", "Goes to another place of the episode",
                 {{"place",
                   [this] {
                       // Gathered by a function and not once at registration, so the ids are those
                       // of the episode at the time of asking.
                       std::vector<std::string> ids;
                       for (const Location& location : Locations()) ids.push_back(location.id);
                       return ids;
                   }},
                  {"transition"}},
                 [this](std::string place, std::optional<WithTransition> transition) {
                     // If the argument is left out, the optional is empty and doesn't equal on, so
                     // there's no curtain, just as with off.
                     return Switch(std::move(place), transition == WithTransition::on);
                 });
}

std::span<const Location> LocationCommands::Locations() const {
    // Without an episode the span is empty: Print then writes nothing, and Switch knows no place.
    // The span points into the episode and copies nothing.
    const Episode* const episode = episodeModel_.CurrentEpisode();
    return episode ? std::span(episode->locations.locations) : std::span<const Location>();
}

// Only the current places count as shown, because several places may be parts of one scene.
void LocationCommands::Print() const {
    for (const Location& location : Locations()) {
        // No loader, or a loader without a scene, both count as unloaded.
        const ISceneLoader* const loader = loaderCache_.TryGetLoader(location.scene.guid);
        const Node* const scene = loader ? loader->VellumScene() : nullptr;
        const bool isWanted = &location == locationSwitcher_.CurrentLocation() ||
                              &location == locationSwitcher_.SecondaryLocation();
        // If two places share a loaded, active scene and only the first is current, the first is
        // printed as shown and the second as hidden.
        PrintLine(Format("{0} {1} {2}", location.id, location.scene.guid,
                         !scene                        ? "unloaded"
                         : isWanted && scene->Active() ? "shown"
                                                       : "hidden"));
    }
}

Routine LocationCommands::Switch(std::string place, bool useTransition) {
    // Only places of the episode are accepted, although the record below could also find shared
    // ones. The iterators of separate calls can be compared, since each span views the same list.
    const auto known = std::ranges::find(Locations(), place, &Location::id);
    if (known == Locations().end()) {
        commands_.Fail(Format("This episode has no place \"{0}\"", place));
        co_return;
    }
    // Loads the scene first. If that failed in the middle of a switch, the game would end.
    Fiber load(loaderCache_.CreateOrGetLoader(known->scene.guid).Load(loaderEvents_),
               FiberBucket::Manual);
    // This loop steps the load by hand, so an exception ends up in TryStep and becomes a message.
    // The loop ends when the load is finished or error has a text.
    std::string error;
    while (error.empty() && TryStep(load, error)) co_yield NextStep;
    if (!error.empty()) {
        commands_.Fail(std::move(error));
        co_return;
    }

    // WaitForChoose stays false, so the record itself waits for the switch, and the command goes
    // on until the scene is over.
    auto action = std::make_unique<SwitchLocationActionData>();
    action->LocationId = std::move(place);
    action->UseTransition = useTransition;
    const auto document = std::make_shared<CutsceneData>();
    document->ActionGroups.emplace_back().Actions.push_back(std::move(action));
    co_yield cutsceneFactory_.Create(document)->Run();
}

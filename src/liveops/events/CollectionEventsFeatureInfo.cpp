/*
 * Decides whether events can run and finds them by id, with one configuration snapshot for each
 * call.
 */
#include "CollectionEventsFeatureInfo.h"

#include "level/next/IMainProgressionModel.h"

#include <algorithm>

bool CollectionEventsFeatureInfo::IsFeatureActive() const {
    const auto config = config_.Get();
    // Progress equal to the requirement is enough: at level 20, a requirement of 20 passes.
    return config->FeatureEnabled && mainProgression_.GetProgress() >= config->LevelRequirement &&
           assets_.AreAssetsAvailable();
}

std::shared_ptr<const CollectEvent> CollectionEventsFeatureInfo::GetEventWithId(
    std::string_view id) const {
    const auto config = config_.Get();
    const auto found = std::ranges::find(config->CollectEvents, id, &CollectEvent::Id);
    if (found == config->CollectEvents.end()) return nullptr;
    return {config, &*found};  // keeps the whole configuration alive
}

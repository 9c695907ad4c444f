/*
 * Reads places from records and finds them by id, either in one collection or in the shared one
 * that is kept among the templates. After the shared record is read, each of its places gets a
 * pointer to its collection, which a switch later follows to compare scenes.
 */
#include "Location.h"

#include "engine/node/templates.h"
#include "foundation/collections/contains.h"

#include <algorithm>

void Location::Members(MemberList& m) {
    m("id", id);
    m("scene", scene);
    m("data", locationData);
}

void LocationCollection::Members(MemberList& m) { m("locations", locations); }

const Location* LocationCollection::TryFindLocationFromId(std::string_view locationId) const {
    // If two places have the same id, the first one wins. The result points into the vector, so it
    // is valid only until that changes.
    const auto found = std::ranges::find(locations, locationId, &Location::id);
    return found == locations.end() ? nullptr : &*found;
}

std::vector<std::string> LocationCollection::UniqueScenes() const {
    std::vector<std::string> scenes;
    // Scenes with the guids A, B, A give A, B.
    for (const Location& location : locations)
        if (!Contains(scenes, location.scene.guid)) scenes.push_back(location.scene.guid);
    return scenes;
}

// The collection isn't moved after this, so places can point to it.
void SharedLocations::OnMembersRead() {
    for (Location& location : collection.locations) location.collection = &collection;
}

const Location* SharedLocations::TryFindLocationFromId(std::string_view locationId) {
    const auto* const shared = Templates::Current().FindData<SharedLocations>(path);
    return shared ? shared->collection.TryFindLocationFromId(locationId) : nullptr;
}

#include "CollectableItemsPersistableState.h"

#include <algorithm>
#include <cstdint>

using State = CollectableItemsPersistableState;

void CollectableItemsCollectionPersistableState::Members(MemberList& m) {
    m("id", Id);
    m("c", Collected);
}

void State::Members(MemberList& m) {
    m("cip", ConvertedItemPoints, AtLeast(0));
    m("nip", NewItemPoints, AtLeast(0));
    m("cs", Collections);
}

CollectableItemsCollectionPersistableState& State::GetCollection(std::string_view id) {
    const auto found =
        std::ranges::find(Collections, id, &CollectableItemsCollectionPersistableState::Id);
    return found == Collections.end() ? Collections.emplace_back(std::string(id)) : *found;
}

void State::MergeFromOther(const State& newest, const State* last) {
    for (int State::*const points : {&State::ConvertedItemPoints, &State::NewItemPoints}) {
        const std::int64_t own = this->*points, other = newest.*points;
        const std::int64_t merged = last ? own + other - last->*points : std::max(own, other);
        this->*points = int(std::clamp<std::int64_t>(merged, 0, std::numeric_limits<int>::max()));
    }
    for (const auto& collection : newest.Collections)
        GetCollection(collection.Id).MergeFromOther(collection);
}

/*
 * Maps the collections state to short keys and merges in another device's copy. The merge unites
 * the bought items first, because that loop counts the cards both devices spent on the same item,
 * and the card balance needs the count. Collections missing here are added by id, and a reward
 * given on one device counts as given.
 */
#include "CollectableItemsPersistableState.h"

#include "foundation/collections/contains.h"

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
    m("ic", ItemsForCards);
}

CollectableItemsCollectionPersistableState& State::GetCollection(std::string_view id) {
    const auto found =
        std::ranges::find(Collections, id, &CollectableItemsCollectionPersistableState::Id);
    return found == Collections.end() ? Collections.emplace_back(std::string(id)) : *found;
}

void State::MergeFromOther(const State& newest, const State* last) {
    int cardsTooMany = 0;
    for (const std::string& item : newest.ItemsForCards)
        if (!Contains(ItemsForCards, item))
            ItemsForCards.push_back(item);
        else if (last && !Contains(last->ItemsForCards, item))
            ++cardsTooMany;
    for (const auto& [points, back] :
         {std::pair(&State::ConvertedItemPoints, 0), {&State::NewItemPoints, cardsTooMany}}) {
        // In 64 bits, the sum can't overflow before it's clamped. If 5 cards became 4 on both
        // devices for the same item, 4 + 4 - 5 + 1 leaves 4.
        const std::int64_t own = this->*points, other = newest.*points;
        const std::int64_t merged =
            last ? own + other - last->*points + back : std::max(own, other);
        this->*points = int(std::clamp<std::int64_t>(merged, 0, std::numeric_limits<int>::max()));
    }
    for (const auto& collection : newest.Collections)
        GetCollection(collection.Id).MergeFromOther(collection);
}

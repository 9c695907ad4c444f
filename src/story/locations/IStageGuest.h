// Somebody who plays in a view, apart from the place: whoever leads the people and things of the
// place passes him over. Stands on top of him.
#pragma once
#include "engine/node/node.h"

struct IStageGuest {
    virtual ~IStageGuest() = default;
    virtual const void* Stage() const = 0;  // the same for all who play together
};

// None for all that belongs to the place.
inline const void* StageOf(const Node& node) {
    const auto* const guest = node.FindAbove<IStageGuest>(Search::All);
    return guest ? guest->Stage() : nullptr;
}

// Marks people who play in a view and not in the place. Code that controls the people and things of
// the place ignores them. The component is on each person's topmost node.
#pragma once
#include "engine/node/node.h"

struct IStageGuest {
    virtual ~IStageGuest() = default;
    // Only for comparing: the same for all people who act together.
    virtual const void* Stage() const = 0;
};

// Null for everything that belongs to the place.
inline const void* StageOf(const Node& node) {
    const auto* const guest = node.FindAbove<IStageGuest>(Search::All);
    return guest ? guest->Stage() : nullptr;
}

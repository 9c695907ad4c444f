/*
 * Asks each registered consequence whether it applies to the level, and shows those that do in
 * parallel.
 */
#include "Consequences.h"

#include "foundation/fibers/fiber_helper.h"

#include <algorithm>

Routine Consequences::ShowConsequences(LevelPlayingContext context, IConsequenceView& view) {
    std::vector<Routine> all;
    // Validity is checked when this is called, not when the returned routine first runs.
    for (IConsequence* const consequence : consequences_)
        if (consequence->IsValid(context)) all.push_back(consequence->Show(view));
    return FiberHelper::RunParallel(std::move(all));
}

bool Consequences::HasAnyValidConsequences(const LevelPlayingContext& context) const {
    return std::ranges::any_of(consequences_, [&](const IConsequence* consequence) {
        return consequence->IsValid(context);
    });
}

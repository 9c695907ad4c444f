// Runs the pop-ups of a placement, one after another.
#pragma once
#include "PlacementIdentifier.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

enum class PlacementCategory;

struct IPlacementRunner {
    virtual ~IPlacementRunner() = default;
    // Only run one placement at a time. The first overload skips pop-ups that can break the flow.
    virtual Routine Run(NonBreakablePlacementIdentifier placement) = 0;
    virtual Routine Run(BreakablePlacementIdentifier placement,
                        EnumeratorResult<bool> wasFlowBroken) = 0;

    // Replaces the configuration's limit. With 0, no skippable pop-up of this category runs.
    virtual void SetOverrideCategoryViewLimit(PlacementCategory category, int viewLimit) = 0;
    virtual void RemoveOverrideCategoryViewLimit(PlacementCategory category) = 0;

    virtual const std::string& RunningPlacementId() const = 0;  // the current pop-up's id, or empty
};

struct IPlacementEvents {
    virtual ~IPlacementEvents() = default;
    // Raised with the pop-up's id.
    Event<const std::string&> OnBeforePlacementOpened, OnAfterPlacementClosed;
};

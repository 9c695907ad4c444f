// Runs the pop-ups of a placement, one after another.
#pragma once
#include "PlacementIdentifier.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

enum class PlacementCategory;

struct IPlacementRunner {
    virtual ~IPlacementRunner() = default;
    // One at a time. What may break off a run doesn't take part in the first form.
    virtual Routine Run(NonBreakablePlacementIdentifier placement) = 0;
    virtual Routine Run(BreakablePlacementIdentifier placement,
                        EnumeratorResult<bool> wasFlowBroken) = 0;

    // In place of the configuration's limit; 0 lets none of the category run.
    virtual void SetOverrideCategoryViewLimit(PlacementCategory category, int viewLimit) = 0;
    virtual void RemoveOverrideCategoryViewLimit(PlacementCategory category) = 0;

    virtual const std::string& RunningPlacementId() const = 0;  // of the pop-up; empty between two
};

struct IPlacementEvents {
    virtual ~IPlacementEvents() = default;
    Event<const std::string&> OnBeforePlacementOpened, OnAfterPlacementClosed;  // a pop-up's id
};

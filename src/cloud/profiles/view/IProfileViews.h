// Where players choose the name and the face by which others know them.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IProfileViews {
    virtual ~IProfileViews() = default;
    // For features that need a profile, and for whoever lets the player change it. What went wrong
    // the player has been told.
    virtual Routine ShowEditView(EnumeratorResult<bool> wasSaved) = 0;
};

struct IProfileCreationTutorialRunner {
    virtual ~IProfileCreationTutorialRunner() = default;
    // Makes sure that there is a profile: the player's, one by chance, or else what they choose.
    virtual Routine Run() = 0;
};

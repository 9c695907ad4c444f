// The views in which players choose the name and the face that others see.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IProfileViews {
    virtual ~IProfileViews() = default;
    // Lets players create or edit their profile. If something goes wrong, they are told.
    virtual Routine ShowEditView(EnumeratorResult<bool> wasSaved) = 0;
};

struct IProfileCreationTutorialRunner {
    virtual ~IProfileCreationTutorialRunner() = default;
    // Creates a random profile if the player has none. If that fails, lets them choose a name and a
    // face.
    virtual Routine Run() = 0;
};

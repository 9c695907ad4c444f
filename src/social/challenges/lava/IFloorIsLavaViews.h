// The screens of the jam challenge. Each routine runs until the player leaves the screen.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IViewPresentation;

struct IFloorIsLavaViews {
    virtual ~IFloorIsLavaViews() = default;
    // Invites the player, or shows how long the pause lasts. hasActivated is true if a sprint was
    // started.
    virtual Routine ShowIntroView(IViewPresentation& viewPresentation,
                                  EnumeratorResult<bool> hasActivated) = 0;
    virtual Routine ShowLobbyView(IViewPresentation& viewPresentation) = 0;
    // Shows the field as it was before the last level, then moves it to how it is now.
    virtual Routine ShowMainView(IViewPresentation& viewPresentation) = 0;
    // Pays the prize when the player continues.
    virtual Routine ShowRewardView(IViewPresentation& viewPresentation) = 0;
};

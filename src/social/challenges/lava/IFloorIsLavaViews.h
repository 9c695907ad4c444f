// The screens of the jam challenge. Each routine runs until its screen is closed.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IViewPresentation;

struct IFloorIsLavaViews {
    virtual ~IFloorIsLavaViews() = default;
    // Invites the player to a sprint, or shows how long the pause lasts or that the run is over.
    // hasActivated is true if a sprint was started.
    virtual Routine ShowIntroView(IViewPresentation& viewPresentation,
                                  EnumeratorResult<bool> hasActivated) = 0;
    virtual Routine ShowLobbyView(IViewPresentation& viewPresentation) = 0;
    // Shows the players on their tile. If the result of the last level hasn't been shown yet, shows
    // who moves on and who falls.
    virtual Routine ShowMainView(IViewPresentation& viewPresentation) = 0;
    // Pays the prize when the player continues.
    virtual Routine ShowRewardView(IViewPresentation& viewPresentation) = 0;
};

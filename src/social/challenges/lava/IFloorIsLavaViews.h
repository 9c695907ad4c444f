// The screens of the jam, each shown until the player has left it.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IViewPresentation;

struct IFloorIsLavaViews {
    virtual ~IFloorIsLavaViews() = default;
    // Invites the player, or says how long the pause lasts. The result: a sprint has begun.
    virtual Routine ShowIntroView(IViewPresentation& viewPresentation,
                                  EnumeratorResult<bool> hasActivated) = 0;
    virtual Routine ShowLobbyView(IViewPresentation& viewPresentation) = 0;
    // The field, from how it was before the last level to how it is now.
    virtual Routine ShowMainView(IViewPresentation& viewPresentation) = 0;
    // Pays the prize when the player goes on.
    virtual Routine ShowRewardView(IViewPresentation& viewPresentation) = 0;
};

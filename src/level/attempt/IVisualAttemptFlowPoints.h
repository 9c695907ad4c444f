// What the screen shows at fixed points of an attempt. The attempt waits for these routines, so it
// matters whether one ends at once or after its animation.
#pragma once
#include "foundation/fibers/routine.h"

// A scoped enum declared like this is a complete type based on int, so OnContinue can take it by
// value without its enumerators.
enum class ContinueLevelAction;
struct IGameViewController;
struct IGameboardFacade;
struct IGameboardViewController;
struct ILevelInfo;
struct TutorialDefinition;

struct IVisualAttemptFlowPoints {
    virtual ~IVisualAttemptFlowPoints() = default;
    virtual Routine Initialize(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                               IGameboardViewController& gameboardViewController) = 0;
    // Called for a board that isn't unboxed yet. Board input is enabled after this routine ends,
    // so the player's first move waits for it.
    virtual Routine Unboxing(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                             IGameboardFacade& gameboard) = 0;
    virtual Routine PreTutorial(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                                IGameboardFacade& gameboard,
                                const TutorialDefinition& tutorial) = 0;
    virtual Routine PreAttempt(ILevelInfo& flowInfo, IGameViewController& gameViewController) = 0;
    virtual Routine PreContinueOption(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                                      IGameboardViewController& gameboardViewController) = 0;
    // By now the moves are in the play state and the metrics, and the Continue event has been
    // raised. Adding movesAdded again here would count it twice.
    virtual Routine OnContinue(ContinueLevelAction continueAction, ILevelInfo& flowInfo,
                               IGameViewController& gameViewController,
                               IGameboardViewController& gameboardViewController,
                               int movesAdded) = 0;
    // Skipped if the game is closing after the win.
    virtual Routine Completed(ILevelInfo& flowInfo, IGameViewController& gameViewController) = 0;
    virtual Routine Failed(ILevelInfo& flowInfo, IGameViewController& gameViewController) = 0;
};

// Flows that add moves and boosters to a running board: boosters that were picked before the level,
// bought with more moves, or earned with a video. `animationRoot` is the game view's node, in which
// boosters fly to the board.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

#include <map>

class PreAttemptData;
struct IGameboardFacade;

struct IAddMovesFlow {
    virtual ~IAddMovesFlow() = default;
    virtual Routine AddExtraMoves(const PreAttemptData& preAttemptData, IGameboardFacade& gameboard,
                                  Ref<Node> animationRoot) = 0;
};

struct IAddMovesFlowFactory {
    virtual ~IAddMovesFlowFactory() = default;
    virtual std::unique_ptr<IAddMovesFlow> Create() = 0;
};

struct IAddPreGameBoosterFlow {
    virtual ~IAddPreGameBoosterFlow() = default;
    // After a tutorial, the boosters are placed without a delay.
    virtual Routine Run(const PreAttemptData& preAttemptData, IGameboardFacade& gameboard,
                        Ref<Node> animationRoot, bool comingFromTutorial) = 0;
};

struct IAddPreGameBoosterFlowFactory {
    virtual ~IAddPreGameBoosterFlowFactory() = default;
    virtual std::unique_ptr<IAddPreGameBoosterFlow> Create() = 0;
};

struct IAddContinueBoostersFlow {
    virtual ~IAddContinueBoostersFlow() = default;
    virtual Routine Run(std::map<std::string, int> boosters, IGameboardFacade& gameboard,
                        Ref<Node> animationRoot) = 0;
};

struct IAddContinueBoostersFlowFactory {
    virtual ~IAddContinueBoostersFlowFactory() = default;
    virtual std::unique_ptr<IAddContinueBoostersFlow> Create() = 0;
};

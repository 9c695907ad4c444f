// Put on a running board what comes from outside: moves, the boosters that were picked before the
// level or bought with a continue, and those that a continue gave away. Each flow runs once. What
// flies in does so below `animationRoot`, the node of the game view.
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
    // After a tutorial they come at once.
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

// Put boosters on a running board: those picked before the level or bought with a continue, and
// those that a continue gave away.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

#include <map>

class PreAttemptData;
struct IGameboardFacade;

struct IAddPreGameBoosterFlow {
    virtual ~IAddPreGameBoosterFlow() = default;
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

/*
 * Declares the flows that add moves and boosters to the board, and the factories that make them.
 * Callers see just the interfaces: a factory's Create returns a new flow as its interface type.
 * The flow classes add no fields, so what a run needs comes in as arguments.
 */
#pragma once
#include "IAddBoosterFlows.h"

class MainAddMovesFlow : public IAddMovesFlow {
public:
    Routine AddExtraMoves(const PreAttemptData& preAttemptData, IGameboardFacade& gameboard,
                          Ref<Node> animationRoot) override;
};

class MainAddPreGameBoosterFlow : public IAddPreGameBoosterFlow {
public:
    Routine Run(const PreAttemptData& preAttemptData, IGameboardFacade& gameboard,
                Ref<Node> animationRoot, bool comingFromTutorial) override;
};

class AddContinueBoostersFlow : public IAddContinueBoostersFlow {
public:
    Routine Run(std::map<std::string, int> boosters, IGameboardFacade& gameboard,
                Ref<Node> animationRoot) override;
};

/* Made must derive from Flow, or the returned pointer won't convert. Factory must declare a
   matching virtual Create. */
template <class Flow, class Made, class Factory> struct AddFlowFactory : Factory {
    std::unique_ptr<Flow> Create() override { return std::make_unique<Made>(); }
};
using AddMovesFlowFactory = AddFlowFactory<IAddMovesFlow, MainAddMovesFlow, IAddMovesFlowFactory>;
using AddPreGameBoosterFlowFactory =
    AddFlowFactory<IAddPreGameBoosterFlow, MainAddPreGameBoosterFlow,
                   IAddPreGameBoosterFlowFactory>;
using AddContinueBoostersFlowFactory =
    AddFlowFactory<IAddContinueBoostersFlow, AddContinueBoostersFlow,
                   IAddContinueBoostersFlowFactory>;

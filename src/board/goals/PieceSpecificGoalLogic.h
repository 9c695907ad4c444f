// For pieces whose goals are counted in a special way.
#pragma once
#include "IGoalsTracker.h"
#include "board/definitions/PieceComponent.h"

class IGameBoard;

// Each room registers the factories for its pieces:
//   Kinds<IGoalLogicFactory>::Add<GoalLogicFactoryOf<SpreaderGoalLogic>>("Spread")
struct IGoalLogicFactory {
    virtual ~IGoalLogicFactory() = default;
    virtual std::unique_ptr<IGoalData> CreateGoalDataFromDefinition(
        const LevelGoal& assetGoal, IGameBoard& gameBoard) const = 0;
};

template <class Logic> struct GoalLogicFactoryOf final : IGoalLogicFactory {
    std::unique_ptr<IGoalData> CreateGoalDataFromDefinition(const LevelGoal& assetGoal,
                                                            IGameBoard& gameBoard) const override {
        return std::make_unique<Logic>(gameBoard, assetGoal);
    }
};

struct PieceSpecificGoalLogic final : PieceComponent {
    std::string goalLogicType;  // the id of a factory

    void Members(MemberList& m) override { m("goalLogicType", goalLogicType); }
};

/*
 * Connects the goal classes to the rest of the board: one function registers the component that
 * names a goal logic along with the factories it can name, and the other builds the tracker.
 */
#include "Register.h"

#include "BlockerGoalLogics.h"
#include "DisabledGoalsTracker.h"
#include "GoalsTracker.h"
#include "PieceSpecificGoalLogic.h"
#include "SpreaderGoalLogic.h"

void RegisterBoardGoals() {
    PieceComponentRegistry::Add<PieceSpecificGoalLogic>("PieceSpecificGoalLogic");

    using Logics = Kinds<IGoalLogicFactory>;
    Logics::Add<GoalLogicFactoryOf<MegaBlockerGoalLogic>>("MegaBlocker");
    Logics::Add<GoalLogicFactoryOf<ColoredMegaBlockerGoalLogic>>("ColoredMegaBlocker");
    Logics::Add<GoalLogicFactoryOf<RetractableBlockerGoalLogic>>("RetractableBlocker");
    Logics::Add<GoalLogicFactoryOf<SpreaderGoalLogic>>(SpreaderGoalLogic::id);
}

std::unique_ptr<ISystem> MakeGoalsTracker(BoardParts& parts) {
    // With tracking disabled, the board still gets a system in the tracker's place.
    if (parts.params.disableGoalsTracking) return std::make_unique<DisabledGoalsTracker>();
    return std::make_unique<GoalsTracker>(parts.board);
}

// Steps that wait for a touch, a move or a region.
#include "AllowedMoves.h"
#include "TutorialStepBoosterLogic.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/BoardInput.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_helper.h"

namespace {
// The touch also affects the board, because it may pull the pin that the text is about.
struct TutorialStepDialogLogic final : TutorialStepWithOverlayLogic<TutorialStepDialog> {
    bool OnlyNeedsTouch() const override { return true; }
    Routine WaitForAction(TutorialStage* stage) const override { return stage->WaitForTouch(); }
};

// Both locals live in the routine's frame while it waits, so the handler's reference to hasMoved
// stays valid. madeMove is declared second and is therefore destroyed first; keep this order.
Routine WaitForMove(TutorialStage* stage) {
    bool hasMoved = false;
    const Connection madeMove = stage->board.Input().MadeMove.Connect(
        [&hasMoved](const SwapInputInfo&) { hasMoved = true; });
    // The event only sets the flag and the condition reads it later, so a move that comes between
    // two checks isn't lost.
    co_yield stage->WaitForPlayer(TutorialAction::Move, [&hasMoved] { return hasMoved; });
    stage->visuals.HideInputAnimation();
    stage->CloseInput();
}

// A swap or a tap, depending on the cells that may be touched.
template <class T> struct MoveStepLogic : TutorialStepWithOverlayLogic<T> {
    // The search for a move runs only if the base check found no missing cell, so that its message
    // isn't replaced. A step with an empty mask restricts nothing and passes without a search.
    std::string FindProblem(const T& data, IGameBoard& board) const override {
        // The qualified name calls the base version directly. An unqualified call would enter this
        // override again, without end.
        std::string why = TutorialStepWithOverlayLogic<T>::FindProblem(data, board);
        if (why.empty() && !data.inputMask.empty() && !FindAllowedMove(board, data.inputMask))
            why = "the player can't make any of the moves that it allows";
        return why;
    }
    Routine WaitForAction(TutorialStage* stage) const override { return WaitForMove(stage); }
};

// This type and the next differ only in the step type that StepType() returns, which is how the
// registry tells them apart.
struct TutorialStepSwapLogic final : MoveStepLogic<TutorialStepSwap> {};
struct TutorialStepTapPieceLogic final : MoveStepLogic<TutorialStepTapPiece> {};

// Doesn't derive from TutorialStepWithOverlayLogic, because RunWithOverlay can't be given the
// names of elements to keep bright. Play therefore shows and hides the overlay itself.
class TutorialStepGoalsLogic final : public TutorialStepLogic<TutorialStepGoals> {
    bool OnlyNeedsTouch() const override { return true; }
    std::string FindProblem(const TutorialStepGoals&, IGameBoard&) const override { return ""; }

    // VisualGoalSlot and content/LevelPlaying/GameView.json give their elements the same ids. If
    // these differ, the goals are dimmed with everything else.
    static std::vector<std::string> NamesOfGoals(const IGameBoard& board) {
        // Goals for pieces "A" and "B" give "GoalA", "GoalB" and "GoalsArea". Without goals the
        // list stays empty, without the area too. The board must have an IGoalsTracker.
        std::vector<std::string> names;
        for (const auto& goal : board.GetSystem<IGoalsTracker>()->CollectGoals())
            names.push_back("Goal" + goal->PieceId());
        if (!names.empty()) names.emplace_back("GoalsArea");
        return names;
    }

    Routine Play(const TutorialStepGoals* data, TutorialStage* stage) const override {
        stage->CloseInput();
        // Comes before the overlay and the wait, so that the restoring is already arranged when
        // either of them is cut short.
        co_yield stage->RestoreInputOnExit();
        co_yield TutorialOverlay::Show(*data, data->focusedCells, NamesOfGoals(stage->board),
                                       stage->visuals);
        co_yield stage->WaitForTouch();
        co_yield TutorialOverlay::Hide(stage->visuals);
    }
};

class TutorialStepCompleteRegionLogic final : public TutorialStepLogic<TutorialStepCompleteRegion> {
    std::string FindProblem(const TutorialStepCompleteRegion& data,
                            IGameBoard& board) const override {
        // A board without a region system fails like one with too few regions. With 3 regions,
        // regionToComplete may be 3 but not 4.
        const auto* const regions = board.GetSystem<ILevelRegionSystem>();
        return regions && regions->NumRegions() >= data.regionToComplete
                   ? ""
                   : "there is no such region";
    }

    Routine Play(const TutorialStepCompleteRegion* data, TutorialStage* stage) const override {
        // Not checked for null here: FindProblem reports a board without this system as a problem.
        const auto* const regions = stage->board.GetSystem<ILevelRegionSystem>();
        // With regionToComplete 2, the wait goes on at index 0 and 1 and ends at 2. The comparison
        // is >=, so an index that skips 2 ends it as well.
        co_yield stage->WaitForPlayer(TutorialAction::Move, [regions, data] {
            return regions->CurrentRegionIndex() >= data->regionToComplete;
        });
        co_yield FiberHelper::Wait(1);
    }
};

// Each Logic type gets its own static object, created on the first call and kept until the program
// exits, so the pointer stays valid. Since all boards share it, a logic must keep the state of a
// running step in its routine, not in members.
template <class Logic> const ITutorialStepLogic* SharedLogic() {
    static const Logic logic;
    return &logic;
}
}  // namespace

// Returns null for a step type that isn't in the list, so a new kind of step needs an entry here.
const ITutorialStepLogic* TutorialStepLogicRegistry::GetLogic(const TutorialStepData& data) {
    static const ITutorialStepLogic* const logics[] = {
        SharedLogic<TutorialStepDialogLogic>(),   SharedLogic<TutorialStepSwapLogic>(),
        SharedLogic<TutorialStepTapPieceLogic>(), SharedLogic<TutorialStepGoalsLogic>(),
        SharedLogic<TutorialStepBoosterLogic>(),  SharedLogic<TutorialStepCompleteRegionLogic>(),
    };
    // typeid(data) is the step's exact dynamic type. A class derived from a listed step type
    // doesn't match its base and needs its own logic.
    for (const ITutorialStepLogic* const logic : logics)
        if (logic->StepType() == typeid(data)) return logic;
    return nullptr;
}

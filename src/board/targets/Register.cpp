/*
 * Ties string names to the evaluator types and builds the system that chooses targets for seekers.
 * Registration needs no board, while the factory takes its board and goals tracker from the parts.
 */
#include "Register.h"

#include "PieceTargetEvaluators.h"
#include "SeekersTargetEvaluationSystem.h"
#include "foundation/records/kinds.h"

void RegisterBoardTargets() {
    PieceComponentRegistry::Add<SeekerTargetOffset>("SeekerTargetOffset");

    using Evaluators = Kinds<TargetEvaluator>;
    Evaluators::Add<TargetEvaluatorGoalPieces>("GoalPieces");
    Evaluators::Add<TargetEvaluatorBlockers>("Blockers");
    Evaluators::Add<TargetEvaluatorMegaBlockers>("MegaBlockers");
    Evaluators::Add<TargetEvaluatorRetractableBlocker>("RetractableBlocker");
    Evaluators::Add<TargetEvaluatorCherry>("Cherry");
    Evaluators::Add<TargetEvaluatorSpreader>("Spreader");
    Evaluators::Add<TargetEvaluatorHelpDropPieces>("HelpDropPieces");
    Evaluators::Add<TargetEvaluatorRetractableBlockerBelowDropPieces>(
        "RetractableBlockerBelowDropPieces");
    Evaluators::Add<TargetEvaluatorAvoidBusyPiece>("AvoidBusyPiece");
    Evaluators::Add<TargetEvaluatorAvoidPowers>("AvoidPowers");
}

// The system keeps references to the board's cells and to the tracker, so both must outlive it.
std::unique_ptr<ISystem> MakeSeekersTargetEvaluationSystem(BoardParts& parts) {
    return std::make_unique<SeekersTargetEvaluationSystem>(parts.board, parts.Get<IGoalsTracker>());
}

/*
 * Builds the goals of a level and connects them to the board. A collected piece goes from the
 * board to the external observers, then to the goals in list order until one accepts it. That goal
 * raises its own event, which the tracker passes on under its own name. Completion isn't stored
 * here: CompletedAllGoals asks each goal again, along with the external trackers.
 */
#include "GoalsTracker.h"

#include "BlockerGoalLogics.h"
#include "NormalGoalLogics.h"
#include "PieceCollectedForGoalState.h"
#include "PieceSpecificGoalLogic.h"
#include "SpreaderGoalLogic.h"
#include "board/attacks/Health.h"
#include "board/level/LevelData.h"
#include "board/systems/IGameBoard.h"
#include "foundation/log/log.h"

#include <algorithm>

static constexpr LogCategory goalsLog{"Goals"};

GoalsTracker::GoalsTracker(IGameBoard& gameBoard) : gameBoard_(gameBoard) {
    connections_.push_back(gameBoard.Pieces().PieceCollectedForGoal.Connect(
        [this](Piece& piece) { OnPieceCollectedForGoal(piece); }));
}

// ---------------------------------------------------------------- the level's list
static void WarnOfInvalidGoal(const IGoalData& goal, const PieceDefinitions& definitions,
                              const std::string& level) {
    // Null for an unknown id. That case has to be handled first, because the hit point check
    // dereferences the definition.
    const PieceDefinition* const definition = definitions.Get(goal.PieceId());
    const auto* const blocker = dynamic_cast<const MegaBlockerGoalLogicBase*>(&goal);
    if (!definition)
        Log::Warning(goalsLog, "Level \"{0}\" has a goal for \"{1}\", but there is no such piece",
                     level, goal.PieceId());
    else if (blocker && !blocker->HasHitPoints(*definition))
        Log::Warning(goalsLog,
                     "Level \"{0}\" has a goal for \"{1}\", which has no hit points to count, "
                     "so each piece counts 1 until it's removed",
                     level, goal.PieceId());
}

// The goals must exist before they can be checked. The checks only log warnings, so a level with a
// faulty goal still loads.
void GoalsTracker::LoadLevelData(const LevelData& levelData) {
    const auto* const goals = levelData.GetData<LevelGoals>();
    // A level without a goal record is set up with an empty list, so GoalsSetupCompleted is raised
    // for it too.
    SetupGoals(goals ? *goals : LevelGoals());
    for (const auto& goal : goalData_)
        WarnOfInvalidGoal(*goal, gameBoard_.Pieces().Definitions(), levelData.name);
    if (const auto bare = FindUnreachableCell(levelData, gameBoard_.Pieces().Definitions()))
        Log::Warning(goalsLog,
                     "Level \"{0}\" can't be won: its goal is to cover the whole board, but {1} "
                     "can't be covered",
                     levelData.name, bare->ToString());
}

// Appends to the goals that are already there, so call it once per tracker.
void GoalsTracker::SetupGoals(const LevelGoals& assetGoals) {
    for (const LevelGoal& assetGoal : assetGoals.goals) {
        // The reference stays valid while the vector grows, because each goal has its own
        // allocation.
        IGoalData& goal = *goalData_.emplace_back(CreateGoalDataFromDefinition(assetGoal));
        connections_.push_back(
            goal.PieceCollected.Connect([this](Piece& piece) { OnGoalCollected(piece); }));
        connections_.push_back(
            goal.PieceAdded.Connect([this](Piece& piece) { PieceAdded.Raise(piece); }));
    }
    GoalsSetupCompleted.Raise();
}

static std::unique_ptr<IGoalData> CreatePieceSpecificGoal(const LevelGoal& assetGoal,
                                                          IGameBoard& gameBoard) {
    const auto* const definition = gameBoard.Pieces().Definitions().Get(assetGoal.pieceId);
    const auto* const own =
        definition ? definition->GetComponent<PieceSpecificGoalLogic>() : nullptr;
    // Null if the piece is unknown or has no goal logic of its own. The caller then falls back to
    // the general kinds.
    const auto factory = own ? Kinds<IGoalLogicFactory>::Make(own->goalLogicType) : nullptr;
    return factory ? factory->CreateGoalDataFromDefinition(assetGoal, gameBoard) : nullptr;
}

std::unique_ptr<IGoalData> GoalsTracker::CreateGoalDataFromDefinition(const LevelGoal& assetGoal) {
    Pieces& pieces = gameBoard_.Pieces();
    // The order sets the priority: a piece's own logic wins over both flags, and a goal with both
    // flags set becomes a clear-all goal.
    if (auto goal = CreatePieceSpecificGoal(assetGoal, gameBoard_)) return goal;
    if (assetGoal.isClearAllGoal)
        return std::make_unique<NormalGoalLogicClearAll>(pieces, assetGoal);
    if (assetGoal.isCollectItemGoal)
        return std::make_unique<CollectItemGoalLogic>(pieces, assetGoal);
    return std::make_unique<NormalGoalLogicFixedAmount>(pieces, assetGoal);
}

// ---------------------------------------------------------------- collected pieces
void GoalsTracker::OnPieceCollectedForGoal(Piece& piece) {
    // Observers get the piece even if no goal accepts it, so they can't tell from this call
    // whether it counted.
    for (IExternalGoalObserver* const observer : externalGoalObservers_)
        observer->PieceHitForGoal(piece);
    // List order decides who gets the piece. With two fixed-amount goals of 3 and 2 for the same
    // piece, the first three pieces go to the first goal and the next two to the second.
    for (const auto& goal : goalData_)
        if (auto* const consumer = dynamic_cast<IGoalConsumer*>(goal.get());
            consumer && consumer->PieceHitForGoal(piece))
            return;
}

void GoalsTracker::OnGoalCollected(Piece& piece) {
    // The state is added before the event, so listeners already find it on the piece. Pieces
    // without Health don't get it.
    if (piece.Has<Health>()) piece.States().AddState<PieceCollectedForGoalState>();
    PieceCollected.Raise(piece);
}

bool GoalsTracker::CompletedAllGoals() {
    const auto isComplete = [](const auto& goal) { return goal->IsGoalComplete(); };
    // With no goals and no external trackers, both checks hold for the empty lists and the result
    // is true.
    if (!std::ranges::all_of(externalGoalTrackers_, isComplete) ||
        !std::ranges::all_of(goalData_, isComplete))
        return false;
    AllGoalsWasCompleted.Raise();
    return true;
}

// ---------------------------------------------------------------- queries
IGoalData* GoalsTracker::FindGoalData(std::string_view pieceId, MatchColors colors) const {
    // Returns the first match in list order, complete or not. IsGoalReached depends on this, since
    // it has to find goals that are already finished.
    for (const auto& goal : goalData_)
        if (goal->IsMatch(pieceId, colors)) return goal.get();
    return nullptr;
}

IGoalData* GoalsTracker::FindGoalData(const Piece& piece) const {
    return FindGoalData(piece.Definition().id, ColorableState::TryGetColour(&piece));
}

bool GoalsTracker::IsGoalReached(std::string_view pieceId, MatchColors matchColors) const {
    const IGoalData* const goal = FindGoalData(pieceId, matchColors);
    // A piece without a goal is neither reached here nor active in HasActiveGoal, so the two
    // aren't opposites.
    return goal && goal->IsGoalComplete();
}

bool GoalsTracker::HasActiveGoal(const Piece& piece) const {
    const IGoalData* const goal = FindGoalData(piece);
    return goal && !goal->IsGoalComplete();
}

bool GoalsTracker::CellContributesTowardsActiveGoal(const Cell& cell) const {
    return std::ranges::any_of(goalData_, [&cell](const auto& goal) {
        return goal->CellContributesTowardsActiveGoal(cell);
    });
}

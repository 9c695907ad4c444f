/*
 * Turns hits on a launcher into painted pieces. LauncherDamaging adds up the damage and, once
 * there is enough, marks the launcher and some random pieces as busy, waits for the paint to land
 * and replaces these pieces with ones of the launcher's colour. New pieces on the board make
 * LauncherDisabling check in its Tick which launchers have reached their goal.
 * LauncherGoalTracking answers that, and also helps TargetEvaluatorLauncher to rate launchers as
 * targets.
 */
#include "Launcher.h"

#include "board/goals/IGoalsTracker.h"
#include "board/model/ColorableState.h"
#include "board/model/Pieces.h"
#include "board/spawning/ReplacePiece.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/random/random.h"

#include <algorithm>

void Launcher::Members(MemberList& m) {
    m("pieceToReplace", pieceToReplace);
    m("disableAfterGoalIsReached", disableAfterGoalIsReached);
    m("hitsNeededToSpawn", hitsNeededToSpawn);
    m("spawnAmount", spawnAmount);
    m("colorToSpawn", colorToSpawn);
}

std::string Launcher::FindMissingRequirement(const PieceDefinition&,
                                             const PieceDefinitions& all) const {
    if (all.Get(pieceToReplace)) return {};
    return "the piece \"" + pieceToReplace + "\" for its Launcher";
}

void Launcher::SetInitialState(LauncherState& state) const {
    state.disableAfterGoalIsReached = disableAfterGoalIsReached;
    state.hitsNeededToSpawn = hitsNeededToSpawn;
    state.spawnAmount = spawnAmount;
    state.colorToSpawn = colorToSpawn;
}

// ---------------------------------------------------------------- goals
bool LauncherGoalTracking::HasReachedGoal(const LauncherState& state,
                                          const Launcher& launcher) const {
    // Without a matching goal this is false, so such a launcher stays on.
    return std::ranges::any_of(goalsTracker_.CollectGoals(), [&](const auto& goal) {
        return goal->IsMatch(launcher.pieceToReplace, state.colorToSpawn) &&
               (goal->IsGoalComplete() || HasEnoughPiecesOnBoardToCompleteGoal(*goal));
    });
}

bool LauncherGoalTracking::HasEnoughPiecesOnBoardToCompleteGoal(const IGoalData& goal) const {
    int left = goal.GoalAmountLeft();
    if (left < 1) return false;
    // With 3 left, the third cell that contributes brings left to 0 and ends the search. With just
    // two such cells, left stays at 1 and the result is false.
    for (const Cell& cell : cells_.Iterate(CellsFilter::OnlyEnabledCells))
        if (goal.CellContributesTowardsActiveGoal(cell) && --left == 0) return true;
    return false;
}

// ---------------------------------------------------------------- hits and paint
LauncherDamaging::LauncherDamaging(IGameBoard& gameBoard)
    : pieces_(gameBoard.Pieces()),
      random_(gameBoard.CreateAttemptRandom()),
      pieceHit_(
          gameBoard.Attacking().PieceHit.Connect([this](const HitInfo& hit) { OnPieceHit(hit); })) {
}

LauncherDamaging::~LauncherDamaging() = default;

void LauncherDamaging::OnPieceHit(const HitInfo& hit) {
    const auto* const launcher = hit.piece->Definition().GetComponent<Launcher>();
    if (!launcher) return;
    auto& state = *hit.piece->GetState<LauncherState>();
    if (state.IsDisabled()) return;
    state.Hit(hit.damage);
    if (state.HitsLeftToSpawn() > 0 || hit.piece->IsBusy()) return;  // a later hit will launch
    SpawnPieces(state, *launcher);
    // Surplus damage isn't carried over: with 2 of 3 hits done, a hit of damage 2 makes 4,
    // launches once and leaves 0.
    state.ResetHits();
}

// A launch goes ahead even if no piece can be painted. Then the launcher is just busy for the
// flight, and its hits start again from 0.
void LauncherDamaging::SpawnPieces(LauncherState& state, const Launcher& launcher) {
    auto chosen = CollectReplaceablePieces(launcher.pieceToReplace, state.colorToSpawn);
    PickRandom(state.spawnAmount, chosen);
    state.SetPiecesToReplace(std::move(chosen));
    state.Owner()->Busyness().Set<BusyState>();
    // The marks keep other launches from choosing the same pieces, as CollectReplaceablePieces
    // skips busy ones.
    for (Piece* const piece : state.PiecesToReplace()) piece->Busyness().Set<BusyState>();
    // The routine uses the state after its first wait, so the state must live until the paint has
    // landed.
    fiberRunner_.Run(DelayedPieceReplacing(&state));
}

std::vector<Piece*> LauncherDamaging::CollectReplaceablePieces(const std::string& pieceId,
                                                               MatchColors colourToLeaveOut) const {
    std::vector<Piece*> found;
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (piece.IsBusy() || piece.Definition().id != pieceId) continue;
        const auto* const colour = piece.GetState<ColorableState>();
        // Pieces without a ColorableState are left out, because ReplacePiece sets the colour there
        // without a check.
        if (colour && colour->Colors() != colourToLeaveOut) found.push_back(&piece);
    }
    return found;
}

void LauncherDamaging::PickRandom(int amount, std::vector<Piece*>& pieces) {
    const int count = int(pieces.size());
    // Shuffles the whole list before it's cut, so the number of random draws depends on the
    // candidates and not on amount: 5 candidates take 4 draws. Range must exclude count.
    for (int i = 0; i + 1 < count; ++i)
        std::swap(pieces[std::size_t(i)], pieces[std::size_t(random_->Range(i, count))]);
    pieces.resize(std::size_t(std::clamp(amount, 0, count)));
}

static void ClearBusyState(Piece& piece) {
    if (piece.Busyness().Get<LauncherDamaging::BusyState>())
        piece.Busyness().Clear<LauncherDamaging::BusyState>();
}

Routine LauncherDamaging::DelayedPieceReplacing(LauncherState* state) {
    // In seconds. The pieces must change when the paint lands, so the flight must be the sum of
    // secondsUntilItFlies in VisualLauncher.cpp and moveDuration in GameBoard/Effects/FlyingPaint.
    constexpr float flight = 1.4f, drying = 0.2f;
    co_yield BoardTime::Wait(flight);
    std::vector<Piece*> painted;
    for (Piece* const piece : state->PiecesToReplace())
        if (Piece* const made = ReplacePiece(*piece, state->colorToSpawn)) painted.push_back(made);
    // The list is emptied before the launcher is free again, as its next launch fills the same
    // list.
    state->ClearPiecesToReplace();
    ClearBusyState(*state->Owner());
    co_yield BoardTime::Wait(drying);
    // The new pieces stay busy 0.2 seconds longer than the launcher, so no launch can pick them
    // before.
    for (Piece* const piece : painted) ClearBusyState(*piece);
}

// The old piece counts for the goals in its old colour. Returns null if it has been removed in the
// meantime.
Piece* LauncherDamaging::ReplacePiece(Piece& old, MatchColors colour) {
    const Cell* const cell = old.Cell();
    if (old.IsRemoved() || !cell) return nullptr;
    ClearBusyState(old);
    RemoveReplacedPiece(pieces_, old);
    return pieces_.CreatePieceAt(old.Definition().id, cell->coord, [colour](Piece& made) {
        made.Busyness().Set<BusyState>();
        made.GetState<ColorableState>()->SetColors(colour);
    });
}

// ---------------------------------------------------------------- switching off
LauncherDisabling::LauncherDisabling(Pieces& pieces, const LauncherGoalTracking& goalTracking)
    : goalTracking_(goalTracking),
      launchers_(pieces, [](const Piece& piece) { return piece.Has<Launcher>(); }),
      pieceAdded_(pieces.PieceAdded.Connect([this](const Piece&) { isDirty_ = true; })) {}

void LauncherDisabling::Tick() {
    // The flag is cleared before the check, so a piece added during it leads to another check in
    // the next tick.
    if (std::exchange(isDirty_, false)) DisableAllLaunchersWithCompletedGoal();
}

void LauncherDisabling::DisableAllLaunchersWithCompletedGoal() {
    for (Piece* const piece : launchers_) {
        auto& state = *piece->GetState<LauncherState>();
        // The goal comes last as it's the costly test: it may go over the whole board. Launchers
        // in closed cells aren't switched off.
        if (!state.IsDisabled() && state.disableAfterGoalIsReached && piece->Cell() &&
            !piece->Cell()->IsDisabled() &&
            goalTracking_.HasReachedGoal(state, *piece->Definition().GetComponent<Launcher>()))
            state.Disable();
    }
}

// ---------------------------------------------------------------- the system
LauncherSystem::LauncherSystem(IGameBoard& gameBoard, IGoalsTracker& goalsTracker)
    : goalTracking_(goalsTracker, gameBoard.Cells()),
      damaging_(gameBoard),
      disabling_(gameBoard.Pieces(), goalTracking_) {}

void LauncherSystem::Tick() {
    // Goes first, so pieces painted in this tick can switch launchers off in the same tick.
    damaging_.Tick();
    disabling_.Tick();
}

// ---------------------------------------------------------------- for seekers
bool TargetEvaluatorLauncher::OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) {
    // EvaluateTarget reads this pointer without a check, so OnBoardStart must run first, and the
    // board must have a LauncherSystem.
    launcherGoalTracking = &board.GetSystem<LauncherSystem>()->LauncherGoalTracking();
    return true;
}

EvaluatedPieces TargetEvaluatorLauncher::GetEvaluatedPieces(const PieceDefinition& kind) const {
    return kind.HasComponent<Launcher>() ? EvaluatedPieces::EachPiece : EvaluatedPieces::Never;
}

int TargetEvaluatorLauncher::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                            const Piece*, const Piece*) const {
    const auto* const launcher = piece.Definition().GetComponent<Launcher>();
    if (!launcher) return 0;
    const auto& state = *piece.GetState<LauncherState>();
    // A launcher with disableAfterGoalIsReached set to false stays on, but it also gets 0 once its
    // goal needs no more pieces.
    return state.IsDisabled() || launcherGoalTracking->HasReachedGoal(state, *launcher) ? 0
                                                                                        : weight;
}

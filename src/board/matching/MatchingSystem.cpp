/*
 * Searches the board for clusters and starts the routines that clear or merge them. The event
 * handlers match nothing themselves: they set isDirty_ or hasSwapped_, and the work waits for
 * Tick. A tick rebuilds the clusters, picks the best formation in each one, and hands the chosen
 * cells to Clear or Merge, which run as logic of the game board. Swap marks are removed after
 * that, because Merge uses them to choose its destination. Start has to come before the first
 * Tick, since matching uses the systems that it looks up.
 */
#include "MatchingSystem.h"

#include "BoardInput.h"
#include "FormationChecking.h"
#include "board/goals/IGoalsTracker.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/ColorableState.h"
#include "board/model/Pieces.h"
#include "board/model/SwappedState.h"
#include "board/systems/IGameBoard.h"
#include "board/systems/IStatsTrackingSystem.h"

#include <algorithm>
#include <stdexcept>

// Runs in the constructor, so a wrong piece id stops the setup and not a merge in the middle of a
// level. An empty id is valid: such a formation is cleared without a reward.
static void CheckRewards(const MergeFormations& formations, const PieceDefinitions& definitions) {
    for (const MergeFormation& formation : formations)
        if (!formation.rewardedPieceId.empty() && !definitions.Get(formation.rewardedPieceId))
            throw std::logic_error("The formation \"" + formation.description +
                                   "\" merges into \"" + formation.rewardedPieceId +
                                   "\", but there is no such piece");
}

MatchingSystem::MatchingSystem(IGameBoard& gameBoard, IStatsTrackingSystem* statsTrackingSystem)
    : gameBoard_(gameBoard),
      pieces_(gameBoard.Pieces()),
      formationSettings_(FormationSettings::Get(gameBoard)),
      statsTrackingSystem_(statsTrackingSystem),
      neighborCache_(gameBoard, CellsFilter::OnlyEnabledCells),
      pieceAdded_(pieces_.PieceAdded.Connect([this](Piece& piece) { OnPieceCreated(piece); })),
      swapped_(gameBoard.Input().OnSwap.Connect([this] { hasSwapped_ = true; })),
      enabledCellsChanged_(  // new neighbours may match
          gameBoard.Cells().EnabledCellsChanged.Connect([this] { isDirty_ = true; })) {
    CheckRewards(formationSettings_.formations, pieces_.Definitions());
}

void MatchingSystem::Start() {
    attackSystem_ = &gameBoard_.Attacking();
    gravitySystem_ = gameBoard_.GetSystem<IGravitySystem>();
    goalsTracker_ = gameBoard_.GetSystem<IGoalsTracker>();
}

// The piece keeps these connections, not this system. A piece without a ColorableState is only
// watched for its position. The last call marks the board as well, because a new piece can
// complete a formation without moving.
void MatchingSystem::OnPieceCreated(Piece& piece) {
    const auto look = [this] { isDirty_ = true; };
    piece.KeepConnection(piece.CellOccupancy()->PrimaryCellChanged.Connect(look));
    if (auto* const colour = piece.GetState<ColorableState>())
        piece.KeepConnection(colour->ColorChanged.Connect(look));
    look();
}

// ---------------------------------------------------------------- the pass
void MatchingSystem::Tick() {
    // The flag is reset before the pass and not after it. Whatever sets it during the pass, such
    // as a cluster that has to wait, therefore leads to another search in the next tick.
    if (std::exchange(isDirty_, false)) {
        clusters_.UpdateClusterInformation(pieces_.Cells(), neighborCache_);
        for (const auto& cluster : clusters_.ClustersPerGroup()) MatchCluster(cluster.coords);
    }
    ClearSwappedStates();
}

void MatchingSystem::MatchCluster(std::span<const Coord> cluster) {
    RecycledList<Coord> selection;
    const MergeFormation* const best = FormationChecking::FindBestFormationInCluster(
        cluster, formationSettings_.formations, selection);
    if (!best) return;
    // One busy piece holds up the whole selection. It isn't stored: the next tick searches again
    // and may find a different formation by then.
    if (IsClusterBusy(selection)) {
        isDirty_ = true;
        return;
    }
    // Raised after the busy check, so a selection that has to wait isn't announced.
    WillClearCluster.Raise(selection);
    // Clear and Merge both read the front cell, so an empty selection must not reach them. The
    // board is searched again in the next tick instead.
    if (selection.empty())
        isDirty_ = true;
    else if (best->rewardedPieceId.empty())
        Clear(std::move(selection));
    else
        Merge(std::move(selection), best->rewardedPieceId);
}

// Returns true even if a piece is missing: another cluster in the same pass may have removed it.
bool MatchingSystem::IsClusterBusy(std::span<const Coord> coordsToClear) const {
    return std::ranges::any_of(coordsToClear, [this](Coord at) {
        const Piece* const piece = MainPieceAt(at);
        return !piece || piece->IsBusy() || gravitySystem_->IsCellGravityBlocked(piece->Cell());
    });
}

// Pieces that a goal needs are hit at once, without shrinking first.
void MatchingSystem::Clear(RecycledList<Coord> cluster) {
    // The first piece decides for the whole cluster.
    const Piece* const first = MainPieceAt(cluster.front());
    const bool hasGoal = first && goalsTracker_->HasActiveGoal(*first);
    gameBoard_.RunLogic(MergingThreeLogic::Run(GetMatchContext(), std::move(cluster),
                                               hasGoal ? Shrink::No : Shrink::First));
}

void MatchingSystem::Merge(RecycledList<Coord> cluster, const std::string& rewardedPieceId) {
    const Coord destination = FindMergeDestination(cluster);
    // The cluster is passed on as a copy here, unlike in Clear, because the event below still
    // needs it.
    gameBoard_.RunLogic(
        MergeToPowerPiece::Run(GetMatchContext(), cluster, destination, rewardedPieceId));
    MergingIntoPowerPiece.Raise(cluster);
    MergingIntoPowerPieceOfType.Raise(rewardedPieceId);
    if (statsTrackingSystem_)
        statsTrackingSystem_->AddToStat(StatsCategory::PowerPieceCreated, rewardedPieceId, 1);
}

// The first swapped piece in cluster order wins. For the cells (2,0), (3,0), (4,0) and (5,0) with
// a swapped piece at (4,0), the result is (4,0); without one it is (2,0). The cluster must not be
// empty.
Coord MatchingSystem::FindMergeDestination(std::span<const Coord> cluster) const {
    for (const Coord at : cluster)
        if (const Piece* const piece = MainPieceAt(at); piece && piece->GetState<SwappedState>())
            return at;
    return cluster.front();
}

// After this, a cluster that had to wait no longer merges in the cell of the swapped piece.
void MatchingSystem::ClearSwappedStates() {
    // Walking over all pieces is only needed after a swap. Closed cells are included, so no mark
    // is left behind there.
    if (!std::exchange(hasSwapped_, false)) return;
    for (Piece& piece : pieces_.IteratePieces(CellsFilter::AllCells)) {
        if (!piece.States().HasState<SwappedState>()) continue;
        piece.States().RemoveState<SwappedState>();
        isDirty_ = true;
    }
}

Piece* MatchingSystem::MainPieceAt(Coord at) const {
    return pieces_.GetMainPieceAt(at, CellsFilter::OnlyEnabledCells);
}

MatchContext MatchingSystem::GetMatchContext() const {
    return {pieces_, formationSettings_, *attackSystem_, *gravitySystem_};
}

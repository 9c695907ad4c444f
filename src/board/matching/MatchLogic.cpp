/*
 * Plays out what happens to a matched cluster, as routines that run over several steps. Both mark
 * the pieces as busy, attack the neighbours at once and then animate. After that they block
 * gravity for the cells and take the pieces away: MergingThreeLogic by direct hits,
 * MergeToPowerPiece by removing them and creating a new piece at the destination.
 */
#include "MatchLogic.h"

#include "FormationSettings.h"
#include "MatchStates.h"
#include "board/attacks/IAttackSystem.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/ColorableState.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "foundation/collections/contains.h"

namespace {
constexpr Coord neighborOffsets[] = {Coord::Up, Coord::Down, Coord::Left, Coord::Right};

// Busy pieces that are animated together.
template <class State> struct BusyPieces {
    // Filled together by Add, so a state has the same index as its piece.
    RecycledList<Piece*> pieces;
    RecycledList<std::shared_ptr<State>> states;

    void Add(Piece& piece, std::shared_ptr<State> state) {
        pieces.push_back(&piece);
        states.push_back(piece.Busyness().Set(std::move(state)));
    }

    Routine Animate(float seconds) {
        // The callback keeps a pointer to this object, which must therefore outlive the animation.
        // The routines below keep it as a local and wait for the animation to end.
        return BoardTime::DoUntilSeconds(seconds, [this](float progress) {
            for (const auto& state : states) state->progress = progress;
        });
    }
};

template <class Action>
void ForEachMainPiece(const Pieces& pieces, std::span<const Coord> coords, Action action) {
    // Cells without a main piece are skipped, so the action may run for fewer cells than were
    // given, or for none.
    for (const Coord at : coords)
        if (Piece* const piece = pieces.GetMainPieceAt(at, CellsFilter::OnlyEnabledCells))
            action(*piece);
}

// Finds the cells through the pieces, so call it before anything takes the pieces off the board.
void BlockGravity(const MatchContext& board, std::span<Piece* const> pieces) {
    for (const Piece* const piece : pieces)
        if (const Cell* const cell = piece->Cell())
            board.gravity.BlockCellForSeconds(cell->coord, board.settings.gravityBlockTime);
}
}  // namespace

// ---------------------------------------------------------------- clearing
// Each piece hits its neighbours, even those in the cluster. The rules for attacks decide which
// hits count.
static void AttackNeighborsOf(std::span<Piece* const> pieces, IAttackSystem& attacking) {
    // The colour of the first piece stands for the whole cluster, so the list mustn't be empty.
    const AttackScope scope =
        attacking.CreateAttackScope(ColorableState::TryGetColour(pieces.front()));
    // A cell is hit once for each piece that it touches, with that piece as the attacker. A row of
    // three makes 12 hits, and its middle cell gets two of them.
    for (Piece* const piece : pieces)
        for (const Coord offset : neighborOffsets)
            scope.AttackCell(piece->Cell()->coord + offset, HitType::Neighbor, piece);
}

static void HitPieces(std::span<Piece* const> pieces, IAttackSystem& attacking) {
    const AttackScope scope = attacking.CreateAttackScope();
    // The cell is checked again because the pieces may have been animated since they were
    // collected.
    for (Piece* const piece : pieces)
        if (const Cell* const cell = piece->Cell())
            scope.DirectHit(*piece, cell->coord, HitType::None, piece);
}

Routine MergingThreeLogic::Run(MatchContext board, RecycledList<Coord> cluster, Shrink shrink) {
    BusyPieces<SimpleMatchBusyState> shrinking;
    ForEachMainPiece(board.pieces, cluster, [&](Piece& piece) {
        shrinking.Add(piece, MakeRecycled<SimpleMatchBusyState>());
    });
    // Needed before the attack, which reads the first piece.
    if (shrinking.pieces.empty()) co_return;
    AttackNeighborsOf(shrinking.pieces, board.attacking);
    // With any other value the routine doesn't wait, and the neighbours and the cluster are hit in
    // the same step.
    if (shrink == Shrink::First) co_yield shrinking.Animate(board.settings.simpleMatchDuration);
    for (Piece* const piece : shrinking.pieces) piece->Busyness().Clear<SimpleMatchBusyState>();
    BlockGravity(board, shrinking.pieces);
    HitPieces(shrinking.pieces, board.attacking);
}

// ---------------------------------------------------------------- merging
// Hits every neighbour of the cluster's cells once, even in the cluster itself, without an
// attacker.
static void AttackAround(std::span<const Coord> cluster, MatchColors colour,
                         IAttackSystem& attacking) {
    // Collected first, so that a cell beside two cluster cells is hit once. A two by two block has
    // 16 neighbours counted by cell but gets 12 hits: 8 outside and 4 inside.
    RecycledList<Coord> around;
    for (const Coord at : cluster)
        for (const Coord offset : neighborOffsets)
            if (!Contains(around, at + offset)) around.push_back(at + offset);
    const AttackScope scope = attacking.CreateAttackScope(colour);
    for (const Coord at : around) scope.AttackCell(at, HitType::Neighbor);
}

static void RemoveMerged(Pieces& pieces, std::span<const Coord> cluster) {
    // Looks the pieces up by cell again, after the animation. Each is counted for the goal while
    // it is still on the board.
    ForEachMainPiece(pieces, cluster, [&](Piece& piece) {
        pieces.CollectForGoal(piece);
        pieces.Remove(piece);
    });
}

static Piece* CreateMerged(Pieces& pieces, const std::string& id, Coord at) {
    return pieces.CreatePieceAt(id, at, [](Piece& piece) {
        // Takes the colour from pieces that can have one. Others are left as they are.
        if (auto* const state = piece.GetState<ColorableState>())
            state->SetColors(MatchColors::None);
    });
}

Routine MergeToPowerPiece::Run(MatchContext board, RecycledList<Coord> cluster, Coord destination,
                               std::string rewardedPieceId) {
    BusyPieces<MergeBusyState> merging;
    ForEachMainPiece(board.pieces, cluster, [&](Piece& piece) {
        auto state = MakeRecycled<MergeBusyState>();
        // The start and the destination are set before the state is handed over, so the animation
        // has both from its first step.
        state->from = piece.Cell()->coord;
        state->to = destination;
        merging.Add(piece, std::move(state));
        // Holds the number of cells in the cluster, even if some had no piece.
        piece.States().AddState<RemovedByPowerPieceMerge>().mergeClusterSize = int(cluster.size());
    });
    const Piece* const first = merging.pieces.empty() ? nullptr : merging.pieces.front();
    AttackAround(cluster, ColorableState::TryGetColour(first), board.attacking);
    co_yield merging.Animate(board.settings.mergeDuration);
    BlockGravity(board, merging.pieces);
    // The old pieces go before the new one is created, because the destination may be one of their
    // cells.
    RemoveMerged(board.pieces, cluster);
    Piece* const merged = CreateMerged(board.pieces, rewardedPieceId, destination);
    merged->Busyness().Set<MergeSpawnBusyState>();
    // The new piece stays busy for one step.
    co_yield NextStep;
    merged->Busyness().Clear<MergeSpawnBusyState>();
}

#include "RocketHeadUtility.h"

#include "ReleaseByHit.h"
#include "Rocket.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/log/log.h"

// ---------------------------------------------------------------- heads
static const PieceDefinition headDefinition;

Cell* RocketHeadCellOccupancyState::GetPrimaryCell() const {
    return Owner()->GameBoard().Cells().Get(coord, CellsFilter::OnlyEnabledCells);
}

RocketHead::RocketHead(Coord dir, Coord origin, IGameBoard& board, int number)
    : Piece(headDefinition, board, number), dir(dir), origin(origin) {
    SetCellOccupancy(States().AddState<RocketHeadCellOccupancyState>());
    MoveTo(origin);
}

void ActiveRocketState::AddHead(Pieces& pieces, Coord dir, Coord origin) {
    heads.push_back(&pieces.MakeDetached<RocketHead>(dir, origin));
}

void ActiveRocketState::AddTwoHeadsForLine(Pieces& pieces, Coord dir, Coord origin) {
    AddHead(pieces, dir, origin);
    AddHead(pieces, -dir, origin);
}

// ---------------------------------------------------------------- flight
namespace {
constexpr LogCategory powerPieces{"PowerPieces"};
constexpr float gravityBlockTime = 0.3f;  // seconds for which nothing falls in behind a head

struct RocketFlight {
    ActiveRocketState& state;
    IGameBoard& board;
    IGravitySystem& gravity;
    AttackScope attacks;

    bool HasRocketBlocker(Coord at) const {
        const Piece* const piece = MainPieceAt(at);
        return piece && piece->Has<RocketBlocker>();
    }

    Piece* MainPieceAt(Coord at) const {
        return board.Pieces().GetMainPieceAt(at, CellsFilter::OnlyEnabledCells);
    }

    // Locks everything that the heads will reach. Unlike during the flight, a blocker also stops
    // them in their first cell.
    void VisitAllTargets(PieceLocks& locks) const {
        for (int cell = 0; cell < state.maxDistance; ++cell)
            for (RocketHead* const head : state.heads) {
                if (head->isStopped) continue;
                const Coord at = head->origin + head->dir * cell;
                locks.LockPiece(MainPieceAt(at));
                head->isStopped = HasRocketBlocker(at);
            }
        for (RocketHead* const head : state.heads) head->isStopped = false;
    }

    void AttackCell(int cell) const {
        for (RocketHead* const head : state.heads) {
            if (head->isStopped) continue;
            const Coord at = head->origin + head->dir * cell;
            head->MoveTo(at);
            gravity.BlockCellForSeconds(at, gravityBlockTime);
            attacks.AttackCell(at, HitType::Power, head);
            head->isStopped = cell > 0 && HasRocketBlocker(at);
        }
    }
};
}  // namespace

Routine RocketHeadUtility::RunRocketHeads(std::shared_ptr<ActiveRocketState> state,
                                          float unitsPerSec) {
    IAttackSystem& attacking = gameBoard_.Attacking();
    const RocketFlight flight{*state, gameBoard_, *gameBoard_.GetSystem<IGravitySystem>(),
                              attacking.CreateAttackScope()};
    const auto locks = MakeRecycled<PieceLocks>();
    co_yield OnExit([locks] { locks->ReleaseAllLockedPieces(); });
    const Connection released = ReleaseByHit(attacking, flight.attacks, locks);
    flight.VisitAllTargets(*locks);
    OnAquireRocketLocks.Raise(*locks);

    if (unitsPerSec <= 0) {
        Log::Warning(
            powerPieces,
            "Rockets must fly at more than 0 cells a second, not {0}: everything is hit at once",
            unitsPerSec);
        state->traveledDistance = float(state->maxDistance);
        for (int cell = 0; cell < state->maxDistance; ++cell) flight.AttackCell(cell);
        co_yield WaitUntilAttacksAreResolved(&gameBoard_, gameBoard_.FrameCount());
    }
    for (int cell = 0; state->traveledDistance < float(state->maxDistance);) {
        for (; state->traveledDistance > float(cell); ++cell) flight.AttackCell(cell);
        state->traveledDistance += unitsPerSec * BoardTime::DeltaTime();
        co_yield NextStep;
    }
}

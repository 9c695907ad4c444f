/*
 * Moves each falling piece along by speed and time, cell by cell, until it finds no further
 * destination or is told to stop. StartFallLogic attaches a GravityBusyState and adds the piece to
 * fallingPieces_. Tick then steps such pieces, TryContinueFall hands them on to the next cell, and
 * Land clears the state and takes them off the list. The busy state and the list entry belong
 * together, so a change to one needs the other.
 */
#include "GravityFallLogic.h"

#include "GravityDestinationSearcher.h"
#include "GravitySystemSettings.h"
#include "PortalStates.h"
#include "TimedCellGravityBlocks.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"

#include <algorithm>

GravityFallLogic::GravityFallLogic(Pieces& pieces, const std::vector<Cell*>& sortedCells,
                                   TimedCellGravityBlocks& timedBlocks,
                                   GravityDestinationSearcher& destinationSearcher,
                                   const GravitySystemSettings& settings)
    : cells_(pieces.Cells()),
      sortedCells_(sortedCells),
      timedBlocks_(timedBlocks),
      destinationSearcher_(destinationSearcher),
      settings_(settings),
      pieceRemoved_(pieces.PieceRemoved.Connect(
          [this](Piece& piece) { std::erase(fallingPieces_, &piece); })) {}

void GravityFallLogic::StartFallLogic(Piece& piece, Coord from, Coord target,
                                      std::optional<float> startingSpeed,
                                      const GravityBusyState* fallToFollow) {
    piece.States().RemoveState<TopSpawnState>();
    const auto fall = MakeRecycled<GravityBusyState>();
    fall->comingFrom = from;
    fall->destination = target;
    fall->acceleration = settings_.acceleration;
    // A followed fall wins over startingSpeed. If it moves at 4 and the inheritance is 0.5, the
    // piece starts at 2.
    fall->currentSpeed = fallToFollow
                             ? fallToFollow->currentSpeed * settings_.newPieceSpeedInheritance
                             : startingSpeed.value_or(settings_.startSpeed);
    piece.Busyness().Set(fall);
    fallingPieces_.push_back(&piece);
    piece.SetCell(CellFor(piece, target));
    // Closes the cell that was just left, so that stacked pieces start one after another.
    timedBlocks_.BlockCellForSeconds(from, settings_.stackedPieceFallDelay);
}

// Null for a piece that has entered a portal, because it doesn't belong in the cell below.
Cell* GravityFallLogic::CellFor(const Piece& piece, Coord target) const {
    return piece.States().HasState<PortalEntryState>() ? nullptr : cells_.GetAll(target);
}

// Only the cell a piece left last counts. With a gap of 0.5, a piece at 0.3 still occupies it, and
// one at 0.5 doesn't.
bool GravityFallLogic::IsCellOccupiedByFall(const Cell* cell) const {
    return cell && std::ranges::any_of(fallingPieces_, [&](const Piece* piece) {
               const auto* const fall = piece->Busyness().Get<GravityBusyState>();
               return fall && fall->comingFrom == cell->coord &&
                      fall->currentPositionNormalized < settings_.newPieceFallGap;
           });
}

// A piece that moves into a cell further on in the order is moved a second time in the same tick.
// Replays rely on that.
void GravityFallLogic::Tick() {
    if (fallingPieces_.empty()) return;
    for (std::size_t i = 0; i < sortedCells_.size(); ++i)  // the list may change meanwhile
        if (Piece* const piece = sortedCells_[i]->GetPiece()) StepIfFalling(*piece);
    // Pieces without a cell can't be reached through sortedCells_. They are copied to a second
    // list first, because landing erases from fallingPieces_.
    detachedFallingPieces_.clear();
    for (Piece* const piece : fallingPieces_)
        if (!piece->Cell()) detachedFallingPieces_.push_back(piece);
    for (Piece* const piece : detachedFallingPieces_)
        if (!piece->IsRemoved()) StepIfFalling(*piece);
}

void GravityFallLogic::StepIfFalling(Piece& piece) {
    auto* const fall = piece.Busyness().Get<GravityBusyState>();
    if (!fall) return;
    const float deltaTime = BoardTime::DeltaTime();
    // Uses the speed from before this tick's acceleration.
    fall->currentPositionNormalized += fall->currentSpeed * deltaTime;
    fall->currentSpeed =
        std::min(fall->currentSpeed + fall->acceleration * deltaTime, settings_.maxSpeed);
    // A fast piece can pass several cells in one tick: 2.7 continues twice and leaves 0.7. After
    // landing, the state may be gone, so fall mustn't be touched again.
    while (fall->currentPositionNormalized >= 1)
        if (!TryContinueFall(piece, *fall)) return;
}

bool GravityFallLogic::TryContinueFall(Piece& piece, GravityBusyState& fall) {
    const auto* const gravity = piece.Definition().GetComponent<Gravity>();
    Coord next;
    // Searches even if the piece has to stop, because Land needs to know whether it could have
    // gone on.
    const bool hasNext =
        destinationSearcher_.TryFindDestination(piece, next, gravity && gravity->allowDiagonal);
    if (!hasNext || fall.forceStopAtNextCoord) {
        Land(piece, hasNext);
        return false;
    }
    // Keeps the overshoot, so 1.25 becomes 0.25 and the motion stays even.
    fall.currentPositionNormalized -= 1;
    fall.comingFrom = piece.Cell()->coord;
    fall.destination = next;
    piece.SetCell(CellFor(piece, next));
    return true;
}

// A forced stop with room to go on raises only WasForceStopped. Without room, PieceLanded is
// raised as well.
void GravityFallLogic::Land(Piece& piece, bool isForced) {
    const auto state = piece.Busyness().Get();  // kept, because listeners get it after it's cleared
    if (!isForced) PieceLanded.Raise(piece);
    piece.Busyness().Clear<GravityBusyState>();
    auto& fall = static_cast<GravityBusyState&>(*state);
    if (fall.forceStopAtNextCoord) fall.WasForceStopped.Raise(fall);
    std::erase(fallingPieces_, &piece);
}

#include "Piece.h"

#include "Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

Piece::Piece(const PieceDefinition& definition, IGameBoard& board, int number)
    : definition_(definition), board_(board), number_(number) {
    for (const auto& component : definition.IterateComponents())
        if (const StateClass* const state = component->RuntimeDataType())
            component->InitializeState(states_.AddState(*state));
    for (const auto& component : definition.IterateComponents()) component->PieceInitialized(*this);
}

Piece::~Piece() = default;

void Piece::InitializeCellOccupancy() {
    auto* const own = states_.GetStateImplementing<ICellOccupancy>();
    occupancy_ = own ? own : &single_;
}

void Piece::SetCell(::Cell* cell) {
    if (!occupancy_) InitializeCellOccupancy();
    occupancy_->SetPrimaryCell(cell);
}

void Piece::InstallDeathSequence(PieceDeathSequence sequence) {
    deathSequence_ = std::move(sequence);
}

void Piece::InstallCustomHitFilter(CustomHitFilter filter) { hitFilter_ = std::move(filter); }

void Piece::Die() {
    if (std::exchange(isDying_, true)) return;
    board_.RunLogic(RunDeath(this));
}

Routine Piece::RunDeath(Piece* piece) {
    piece->DeathSequenceStarted.Raise();
    if (piece->deathSequence_) co_yield piece->deathSequence_(*piece);
    if (piece->IsRemoved()) co_return;  // something else has removed it in the meantime
    Pieces& pieces = piece->board_.Pieces();
    const auto* const rule = piece->definition_.FindComponentImplementing<ICustomGoalCollectable>();
    if (!rule || rule->CanCollect(*piece)) pieces.CollectForGoal(*piece);
    pieces.Remove(*piece);
}

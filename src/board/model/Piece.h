// Anything that lies on the board: a coloured piece, a blocker, a power piece, a floor tile.
#pragma once
#include "ICellOccupancy.h"
#include "PieceBusyness.h"
#include "PieceStateCollection.h"
#include "board/definitions/PieceDefinition.h"

#include <functional>

class IGameBoard;
class Routine;
struct HitInfo;

// Lets a component decide whether its dying piece counts for the goals.
struct ICustomGoalCollectable {
    virtual ~ICustomGoalCollectable() = default;
    virtual bool CanCollect(const Piece& piece) const = 0;
};

// A piece object exists as long as its board, even after the piece has been removed. To sort
// pieces, or to refer to them across runs, use the number and never the address.
class Piece : public Recycled {
public:
    using PieceDeathSequence = std::function<Routine(Piece&)>;
    using CustomHitFilter = std::function<bool(const HitInfo&)>;

    Piece(const PieceDefinition& definition, IGameBoard& board, int number);
    Piece(const Piece&) = delete;
    virtual ~Piece();

    const PieceDefinition& Definition() const { return definition_; }
    IGameBoard& GameBoard() const { return board_; }
    int Number() const { return number_; }  // in the order in which the board's pieces were created

    PieceStateCollection& States() { return states_; }
    const PieceStateCollection& States() const { return states_; }
    PieceBusyness& Busyness() { return busyness_; }
    const PieceBusyness& Busyness() const { return busyness_; }
    bool IsBusy() const { return busyness_.IsBusy(); }

    template <class T> bool Has() const { return definition_.HasComponent<T>(); }
    template <class T> T* GetState() const { return states_.GetState<T>(); }

    // The primary cell, or null if the piece isn't in a cell.
    ::Cell* Cell() const {
        if (occupancy_ == &single_) return single_.GetPrimaryCell();
        return occupancy_ ? occupancy_->GetPrimaryCell() : nullptr;
    }

    void SetCell(::Cell* cell);
    ICellOccupancy* CellOccupancy() const { return occupancy_; }
    void SetCellOccupancy(ICellOccupancy& occupancy) { occupancy_ = &occupancy; }
    void InitializeCellOccupancy();

    void InstallDeathSequence(PieceDeathSequence sequence);
    void InstallCustomHitFilter(CustomHitFilter filter);
    bool CanBeHit(const HitInfo& hit) const { return !hitFilter_ || hitFilter_(hit); }

    void Die();  // the first step of its death sequence runs inside this call
    bool IsDying() const { return isDying_; }
    bool IsRemoved() const { return isRemoved_; }  // already true when PieceRemoved is raised

    void KeepConnection(Connection connection) { connections_.push_back(std::move(connection)); }

    // The numbers of the attack scopes that have already hit the piece, because most pieces only
    // take one hit from each scope. Only for the attack system.
    RecycledList<int> scopedHits;

    Event<> DeathSequenceStarted;
    // Raised before the piece is taken out of its cell. To make room for another piece earlier,
    // call SetCell(nullptr).
    Event<> Removed;
    Event<const HitInfo&> WasHit;

private:
    friend class Pieces;
    static Routine RunDeath(Piece* piece);

    const PieceDefinition& definition_;
    IGameBoard& board_;
    const int number_;
    bool isDying_ = false;
    bool isRemoved_ = false;
    ICellOccupancy* occupancy_ = nullptr;
    SingleCellOccupancy single_{*this};
    PieceBusyness busyness_;
    PieceStateCollection states_{*this};
    PieceDeathSequence deathSequence_;
    CustomHitFilter hitFilter_;
    RecycledList<Connection> connections_;
};

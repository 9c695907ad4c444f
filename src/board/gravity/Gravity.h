// The components and states that make pieces fall, or stop them from falling.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/PieceBusyness.h"

NAMED_ENUM(GravityPriority, Normal, Low)

// Only pieces with this component fall, and only they can be swapped.
struct Gravity final : PieceComponent {
    GravityPriority priority = GravityPriority::Normal;
    bool allowDiagonal = true;

    void Members(MemberList& m) override {
        m("priority", priority);
        m("allowDiagonal", allowDiagonal);
    }
};

// If any layer of a cell has a piece with this component, the cell's main piece neither falls nor
// can be swapped. Blockers that are added after the board has started don't stop falls.
struct GravityBlocker final : PieceComponent {};

// Keeps its piece from starting to fall.
struct GravityBlockState final : TransientFlag<GravityBlockState> {};

// The piece has just been spawned and hasn't fallen yet.
struct TopSpawnState final : StateBase<TopSpawnState> {};

// A fall. The piece is in its new cell from the start, and this tracks how far it has got.
struct GravityBusyState final : IBusyState, IMovementBusyState {
    Coord comingFrom, destination;
    float acceleration = 0;
    float currentSpeed = 0;               // cells per second
    float currentPositionNormalized = 0;  // 0 where it comes from, 1 on arrival
    bool forceStopAtNextCoord = false;
    Event<GravityBusyState&> WasForceStopped;  // raised when the piece is no longer busy

    Coord ComingFrom() const override { return comingFrom; }
    Coord Destination() const override { return destination; }
    float PositionNormalized() const override { return currentPositionNormalized; }

    void Members(MemberList& m) override {
        m("from", comingFrom);
        m("to", destination);
        m("speed", currentSpeed);
        m("position", currentPositionNormalized);
        m("stop", forceStopAtNextCoord);
    }
};

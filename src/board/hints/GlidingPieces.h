// The pieces that are still on their way to their new cells after a shuffle.
#pragma once
#include "board/definitions/BoardLayer.h"
#include "board/model/PieceBusyness.h"

#include <vector>

class Piece;
struct ShuffleSettings;

struct ShuffleBusyState final : IBusyState, IMovementBusyState, ICustomDepthSortBusyState {
    Coord comingFrom, destination;
    float animatedPos = 0;  // 0 to 1, following the curve
    float rawInterp = 0;    // fraction of the time that has passed

    Coord ComingFrom() const override { return comingFrom; }
    Coord Destination() const override { return destination; }
    float PositionNormalized() const override { return animatedPos; }
    float GetHeight() const override { return -5; }
    int GetDepthBoardLayer() const override { return int(BoardLayer::Top); }

    void Members(MemberList& m) override {
        m("from", comingFrom);
        m("to", destination);
        m("position", rawInterp);
    }
};

class GlidingPieces {
public:
    explicit GlidingPieces(const ShuffleSettings& settings) : settings_(settings) {}

    void Add(Piece& piece);  // call this before the piece leaves its cell
    bool Any() const { return !pieces_.empty(); }
    void Tick();

private:
    bool UpdateGlide(const Piece& piece, ShuffleBusyState& glide) const;

    const ShuffleSettings& settings_;
    std::vector<Piece*> pieces_;
};

// Finds the things on a heap that a finger can reach, and the best one to tap.
#pragma once
#include "TripleMatchGameBoard.h"

#include <functional>

namespace heap {
class HeapPlayer {
public:
    // The player's line of sight to a point on the floor. By default, it comes from straight above.
    using RayTo = std::function<Ray(Vector3 floor)>;
    static Ray FromAbove(Vector3 floor) { return {floor + Vector3{0, 100, 0}, floor}; }

    explicit HeapPlayer(TripleMatchGameBoard& board, RayTo rayTo = FromAbove)
        : board_(board), rayTo_(std::move(rayTo)) {}

    struct Reachable {
        const TripleMatchPiece* piece;
        Vector3 floorPoint;  // point at this to touch the piece
        float distance;      // from the touched point to the piece's middle, seen from above
    };
    // The pieces that can be tapped, the highest first.
    std::vector<Reachable> FindReachable() const;
    std::optional<Reachable> FindBest() const;

private:
    int ScoreOf(std::string_view kind, const std::vector<Reachable>& reachable) const;

    TripleMatchGameBoard& board_;
    const RayTo rayTo_;
};
}  // namespace heap

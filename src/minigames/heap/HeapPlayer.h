// Finds what a finger can reach on a heap, and which of it somebody would tap who plays well.
#pragma once
#include "TripleMatchGameBoard.h"

#include <functional>

namespace heap {
class HeapPlayer {
public:
    // How the player looks at a place of the floor. By itself: from straight above.
    using RayTo = std::function<Ray(Vector3 floor)>;
    static Ray FromAbove(Vector3 floor) { return {floor + Vector3{0, 100, 0}, floor}; }

    explicit HeapPlayer(TripleMatchGameBoard& board, RayTo rayTo = FromAbove)
        : board_(board), rayTo_(std::move(rayTo)) {}

    struct Reachable {
        const TripleMatchPiece* piece;
        Vector3 floor;   // touch what is seen in front of this place
        float distance;  // from there to the middle of the piece
    };
    // Each piece of which something is seen, the highest first.
    std::vector<Reachable> FindReachable() const;
    std::optional<Reachable> FindBest() const;

private:
    int ScoreOf(std::string_view kind, const std::vector<Reachable>& reachable) const;

    TripleMatchGameBoard& board_;
    const RayTo rayTo_;
};
}  // namespace heap

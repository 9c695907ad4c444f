#include "HeapPlayer.h"

#include <algorithm>

namespace heap {
std::vector<HeapPlayer::Reachable> HeapPlayer::FindReachable() const {
    constexpr float step = 0.6f;
    std::vector<Reachable> all;
    for (float z = -PlayArea::depth / 2; z <= PlayArea::depth / 2; z += step)
        for (float x = -PlayArea::width / 2; x <= PlayArea::width / 2; x += step) {
            const Vector3 floor{x, 0, z};
            Vector3 at;
            const TripleMatchPiece* const piece =
                board_.TapDetector().FindPiece(rayTo_(floor), &at);
            if (!piece) continue;
            const Vector3 away = at - piece->CentrePos();
            const float distance = Length(Vector2{away.x, away.z});
            const auto known = std::ranges::find(all, piece, &Reachable::piece);
            if (known == all.end())
                all.push_back({piece, floor, distance});
            else if (distance < known->distance)
                *known = {piece, floor, distance};
        }
    std::ranges::stable_sort(all, std::greater(),
                             [](const Reachable& one) { return one.piece->Pose().position.y; });
    return all;
}

// Prefers kinds that can be completed, because that frees the shelf.
int HeapPlayer::ScoreOf(std::string_view kind, const std::vector<Reachable>& reachable) const {
    const auto isOfKind = [kind](const auto& one) { return one->PieceId() == kind; };
    const int onShelf =
        int(std::ranges::count_if(board_.Collection().CollectedPieces(), isOfKind)) % 3;
    const int inReach = int(std::ranges::count_if(
        reachable, [kind](const Reachable& one) { return one.piece->ID() == kind; }));
    const bool isCompletable = onShelf + inReach >= 3;
    const int room = board_.Collection().FreeSlots() - (3 - onShelf);
    int score = onShelf * 20 + std::min(inReach, 3) * 3;
    if (isCompletable && room >= 0) score += 200;
    if (board_.Goals().CountsTowardsGoal(kind)) score += 15;
    return score + room * 5;
}

std::optional<HeapPlayer::Reachable> HeapPlayer::FindBest() const {
    const std::vector<Reachable> reachable = FindReachable();
    const auto best = std::ranges::max_element(
        reachable, {}, [&](const Reachable& one) { return ScoreOf(one.piece->ID(), reachable); });
    return best != reachable.end() ? std::optional(*best) : std::nullopt;
}
}  // namespace heap

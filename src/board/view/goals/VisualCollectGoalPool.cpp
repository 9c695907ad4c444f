#include "VisualCollectGoalPool.h"

#include "board/view/board/AddLook.h"

VisualGoalPiece* VisualCollectGoalPool::AcquireGoalPiece(const std::string& pieceId) {
    return AddLook<VisualGoalPiece>("GameBoard/Goals/" + pieceId, *home_);
}

VisualAnimatingGoalPiece* VisualCollectGoalPool::AcquireAnimatingGoalPiece(
    const std::string& pieceId) {
    for (auto& free = free_[pieceId]; !free.empty();) {
        const Ref<VisualAnimatingGoalPiece> icon = free.back();
        free.pop_back();
        if (!icon) continue;
        icon->Owner().SetActive(true);
        return icon.Get();
    }
    VisualGoalPiece* const made = AcquireGoalPiece(pieceId);
    auto* const icon = dynamic_cast<VisualAnimatingGoalPiece*>(made);
    if (made && !icon) made->Owner().Destroy();
    return icon;
}

void VisualCollectGoalPool::ReleaseAnimatingGoalPiece(const std::string& pieceId,
                                                      VisualAnimatingGoalPiece& icon) {
    icon.Owner().SetActive(false);
    icon.Owner().SetParent(*home_);
    free_[pieceId].emplace_back(icon);
}

#include "VisualCollectGoalPool.h"

#include "board/view/board/AddCopyOfTemplate.h"

VisualGoalPiece* VisualCollectGoalPool::AcquireGoalPiece(const std::string& pieceId) {
    return AddCopyOfTemplate<VisualGoalPiece>("GameBoard/Goals/" + pieceId, *poolNode_);
}

VisualAnimatingGoalPiece* VisualCollectGoalPool::AcquireAnimatingGoalPiece(
    const std::string& pieceId) {
    for (auto& free = freePieces_[pieceId]; !free.empty();) {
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
    icon.Owner().SetParent(*poolNode_);
    freePieces_[pieceId].emplace_back(icon);
}

// Makes the icons of goals. Those that have landed fly again.
#pragma once
#include "VisualGoalPiece.h"
#include "engine/node/node.h"

#include <map>
#include <vector>

class VisualCollectGoalPool {
public:
    // There are icons of these pieces; while they are free, they stay below home.
    VisualCollectGoalPool(std::vector<std::string> pieceIds, Node& home)
        : pieceIds_(std::move(pieceIds)), home_(home) {}

    // None, when there is no icon of this piece, or none that flies.
    VisualGoalPiece* AcquireGoalPiece(const std::string& pieceId);
    VisualAnimatingGoalPiece* AcquireAnimatingGoalPiece(const std::string& pieceId);
    void ReleaseAnimatingGoalPiece(const std::string& pieceId, VisualAnimatingGoalPiece& icon);

private:
    std::vector<std::string> pieceIds_;
    Ref<Node> home_;
    std::map<std::string, std::vector<Ref<VisualAnimatingGoalPiece>>> free_;
};

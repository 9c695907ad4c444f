// Makes the icons of goals. Those that have landed fly again.
#pragma once
#include "VisualGoalPiece.h"
#include "engine/node/node.h"

#include <map>
#include <vector>

class VisualCollectGoalPool {
public:
    explicit VisualCollectGoalPool(Node& home) : home_(home) {}  // of those that are free

    // None, when there is no icon of this piece, or none that flies.
    VisualGoalPiece* AcquireGoalPiece(const std::string& pieceId);
    VisualAnimatingGoalPiece* AcquireAnimatingGoalPiece(const std::string& pieceId);
    void ReleaseAnimatingGoalPiece(const std::string& pieceId, VisualAnimatingGoalPiece& icon);

private:
    Ref<Node> home_;
    std::map<std::string, std::vector<Ref<VisualAnimatingGoalPiece>>> free_;
};

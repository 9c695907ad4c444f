// Creates the icons of goals, and reuses those that have landed.
#pragma once
#include "VisualGoalPiece.h"
#include "engine/node/node.h"

#include <map>
#include <vector>

class VisualCollectGoalPool {
public:
    // home is the parent of unused icons.
    explicit VisualCollectGoalPool(Node& home) : poolNode_(home) {}

    // Both return null if the piece has no icon. The second one also does if the icon can't fly.
    VisualGoalPiece* AcquireGoalPiece(const std::string& pieceId);
    VisualAnimatingGoalPiece* AcquireAnimatingGoalPiece(const std::string& pieceId);
    void ReleaseAnimatingGoalPiece(const std::string& pieceId, VisualAnimatingGoalPiece& icon);

private:
    Ref<Node> poolNode_;
    std::map<std::string, std::vector<Ref<VisualAnimatingGoalPiece>>> freePieces_;
};

#include "VideoMatchLevelGameViewContent.h"

#include <algorithm>

void VideoMatchLevelGameViewContent::Members(MemberList& m) {
    m("root", root_);
    m("anchorPosition", anchorPosition_);
    m("gameboardRect", gameboardRect_);
    m("minGameboardSizeX", minGameboardSizeX_);
    m("minGameboardSizeY", minGameboardSizeY_);
    m("animatingPieceParents", animatingPieceParents_);
}

static Routine CleanUpBackground(Ref<VideoMatchLevelBackgroundContent> background) {
    if (background) co_yield background->CleanUp();
}

Routine VideoMatchLevelGameViewContent::CleanUp() { return CleanUpBackground(backgroundContent_); }

Routine VideoMatchLevelGameViewContent::WaitForAnimatingPieces() const {
    for (bool isAnyFlying = true; isAnyFlying; co_yield NextStep)
        isAnyFlying = std::ranges::any_of(animatingPieceParents_->Children(), &Node::ActiveSelf);
}

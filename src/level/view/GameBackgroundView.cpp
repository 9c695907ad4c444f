/*
 * Attaches a level's background below its root node, and passes waiting and the closing animation
 * on to it.
 */
#include "GameBackgroundView.h"

void GameBackgroundView::Members(MemberList& m) { m("root", root_); }

void GameBackgroundView::AddBackgroundContent(IGameViewBackgroundContent& content) {
    content_ = content;
    content.AttachToParent(*root_);
}

Routine GameBackgroundView::WaitUntilLoaded() {
    if (content_) co_yield content_->WaitUntilLoaded();
}

Routine GameBackgroundView::AnimateOut() {
    // Without a background, still takes one step before it ends.
    if (content_)
        co_yield content_->AnimateOut();
    else
        co_yield NextStep;
}

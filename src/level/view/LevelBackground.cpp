/*
 * Keeps at most one background view, and an empty view_ means that there is none. The other
 * methods then do nothing.
 */
#include "LevelBackground.h"

#include "level/context/ILevelPlayingContextVisuals.h"
#include "ui/views/stack/IViewPresentation.h"

void LevelBackground::CreateAndShowBackground(IGameViewContentAssets* assets) {
    if (view_) return;
    view_ = CreateView<GameBackgroundView>("LevelPlaying/GameBackgroundView");
    const auto content =
        assets ? assets->GetGameViewBackgroundContent() : Ref<IGameViewBackgroundContent>();
    if (content) view_->AddBackgroundContent(*content);
    viewPresentation_.ShowView(*view_);
}

void LevelBackground::UpdateVisuals(const LevelPlayingContext& context) {
    if (!view_) return;
    for (auto* const visuals : view_->Root().FindAllBelow<ILevelPlayingContextVisuals>(Search::All))
        visuals->UpdateVisuals(context);
}

Routine LevelBackground::RemoveBackground(bool animate, bool waitForViewToDestroy) {
    if (!view_) co_return;
    if (animate) co_yield view_->AnimateOut();
    // Tested again, as the view may have gone during the animation.
    if (view_) viewPresentation_.CloseAndDestroyView(*view_, Animate::Yes);
    // Emptied before the wait, so a new background can be created while the old view is still
    // closing.
    view_ = {};
    if (waitForViewToDestroy) co_yield viewPresentation_.WaitForAnimatingViews();
}

Routine LevelBackground::WaitUntilFullyLoaded() {
    if (view_) co_yield view_->WaitUntilLoaded();
}

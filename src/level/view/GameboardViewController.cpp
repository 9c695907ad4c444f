/*
 * Creates and shows the board's view, passes the setup on to it and closes it through the
 * presenter. The Ref is tested before closing, since the view may already have been destroyed.
 */
#include "GameboardViewController.h"

#include "ui/views/stack/IViewPresentation.h"

GameboardViewController::GameboardViewController(IViewPresentation& viewPresenter)
    : viewPresenter_(viewPresenter),
      view_(CreateView<GameboardView>("LevelPlaying/GameboardView")) {
    viewPresenter.ShowView(*view_);
}

GameboardViewController::~GameboardViewController() {
    if (view_) viewPresenter_.CloseAndDestroyView(*view_, Animate::No);
}

void GameboardViewController::OverrideGameboardRect(Node* rectangle,
                                                    std::optional<MinBoardSize> minBoardSize) {
    // Without a rectangle, the minimum size is ignored too.
    if (rectangle) view_->OverrideGameboardRect(*rectangle, minBoardSize);
}

void GameboardViewController::SetupGameboard(IGameboardFacade& gameboardFacade,
                                             GameboardAnchorPosition anchorPosition) {
    view_->Initialize(gameboardFacade, anchorPosition);
}

void GameboardViewController::ClearAndDestory(Animate animate) {
    if (view_) viewPresenter_.CloseAndDestroyView(*view_, animate);
}

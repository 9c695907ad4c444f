#include "GameboardView.h"

#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "engine/canvas/canvas.h"
#include "ui/toolkit/PlacesBetweenViews.h"

#include <algorithm>

void GameboardView::Members(MemberList& m) {
    m("positionAndMaxSizeRect", positionAndMaxSizeRect_);
    m("boardPivot", boardPivot_);
    m("boardPivotZoomer", boardPivotZoomer_);
    m("minBoardSize", minBoardSize_);
}

void GameboardView::OverrideGameboardRect(Node& rectangle,
                                          std::optional<MinBoardSize> minBoardSize) {
    overrideMaxSizeRect_ = rectangle;
    if (minBoardSize)
        minBoardSize_ = {float(minBoardSize->minBoardX), float(minBoardSize->minBoardY)};
}

void GameboardView::Initialize(IGameboardFacade& gameboard,
                               GameboardAnchorPosition anchorPosition) {
    IVisualGameboardFacade& visuals = *gameboard.Visuals();
    Node& visualBoard = *visuals.VisualBoard();
    visualBoard.SetLayerBelow(Owner().layer);
    visuals.SetBoardCamera(*Owner().Find<Canvas>()->GetCamera());
    visualBoard.SetParent(*boardPivot_);
    visualBoard.scale = {1, 1, 1};
    visualBoard.position = {};
    boardSize_ = gameboard.GetLevelVisualSize();
    visualTileOffset_ = visuals.VisualTileOffset();
    anchorPosition_ = anchorPosition;
    isInitialized_ = true;
    area_ = FindArea();
    LayOut();
}

// The window may have changed its shape.
void GameboardView::OnUpdate() {
    if (!isInitialized_) return;
    const Rect area = FindArea();
    if (area == area_) return;
    area_ = area;
    LayOut();
}

Rect GameboardView::FindArea() const {
    const Node& rectangle = overrideMaxSizeRect_ ? *overrideMaxSizeRect_ : *positionAndMaxSizeRect_;
    return PlacesBetweenViews::AreaOn(Owner(), rectangle);
}

// What lies between the zoomer and the pivot belongs to movements.
void GameboardView::LayOut() {
    constexpr float inFront = -50;
    const float scale = std::min(area_.width / std::max(boardSize_.x, minBoardSize_.x),
                                 area_.height / std::max(boardSize_.y, minBoardSize_.y));
    perTileSize_ = scale;
    const Vector2 shift = AnchorShift();
    tileOffset_ = area_.Middle() + shift;
    boardPivotZoomer_->position = Vector3(area_.Middle(), boardPivotZoomer_->position.z);
    centerPosition_ =
        (boardSize_ - Vector2(1, 1)) * (-0.5f * scale) + shift + visualTileOffset_ * (0.5f * scale);
    boardPivot_->scale = {scale, scale, 1};
    boardPivot_->position = Vector3(centerPosition_, inFront);
    LaidOut.Raise();
}

// Only to the sides, the board's own offset counts.
Vector2 GameboardView::AnchorShift() const {
    const Vector2 free = (area_.Size() - boardSize_ * perTileSize_) * 0.5f;
    const float offset = 0.5f * perTileSize_ * visualTileOffset_.x;
    const float left = offset - free.x, right = free.x - offset;
    switch (anchorPosition_) {
        case GameboardAnchorPosition::Center: return {};
        case GameboardAnchorPosition::TopLeft: return {left, free.y};
        case GameboardAnchorPosition::Left: return {left, 0};
        case GameboardAnchorPosition::BottomLeft: return {left, -free.y};
        case GameboardAnchorPosition::BottomCenter: return {0, -free.y};
        case GameboardAnchorPosition::BottomRight: return {right, -free.y};
        case GameboardAnchorPosition::Right: return {right, 0};
        case GameboardAnchorPosition::TopRight: return {right, free.y};
        case GameboardAnchorPosition::TopCenter: return {0, free.y};
    }
    return {};
}

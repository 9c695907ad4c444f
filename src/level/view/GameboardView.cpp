/*
 * Takes over the board's visuals and keeps them fitted to a rectangle. Initialize hangs them below
 * the pivot and does the first layout; after that OnUpdate compares the area and lays out again
 * only if it differs. LayOut publishes its results through the getters and then raises
 * LayoutChanged.
 */
#include "GameboardView.h"

#include "GameboardLayout.h"
#include "board/boosters/IBoosterUtility.h"
#include "board/goals/LevelAttemptData.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "engine/canvas/canvas.h"
#include "ui/flights/ViewCoordinates.h"

void GameboardView::Members(MemberList& m) {
    m("positionAndMaxSizeRect", positionAndMaxSizeRect_);
    m("areaBelowClock", areaBelowClock_);
    m("boardPivot", boardPivot_);
    m("boardPivotZoomer", boardPivotZoomer_);
    m("minBoardSize", minBoardSize_);
}

// Lays nothing out. Only a changed area triggers a new layout later, so a minimum size set after
// Initialize could go unnoticed.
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
    visualBoard.SetLayerRecursively(Owner().layer);
    visuals.SetBoardCamera(*Owner().Find<Canvas>()->GetCamera());
    visualBoard.SetParent(*boardPivot_);
    visualBoard.scale = {1, 1, 1};
    visualBoard.position = {};
    boardSize_ = gameboard.GetLevelVisualSize();
    visualTileOffset_ = visuals.VisualTileOffset();
    anchorPosition_ = anchorPosition;
    // Has to come before FindArea. An override rectangle still wins over the one below the clock.
    if (areaBelowClock_ && gameboard.LevelAttempt().Get<LevelAttemptTimer>())
        positionAndMaxSizeRect_ = areaBelowClock_;
    CurrentLevelBoosters::utility = gameboard.BoosterUtility();
    isInitialized_ = true;
    area_ = FindArea();
    LayOut();
    // The middle in cells counted from 0: a board of 9 by 7 without an offset gives (4, 3).
    visuals.CentreView((boardSize_ - Vector2(1, 1) - visualTileOffset_) * 0.5f);
}

void GameboardView::OnDestroyed() {
    // Cleared before the event, so its listeners no longer find the utility.
    CurrentLevelBoosters::utility = nullptr;
    CurrentLevelBoosters::Left.Raise();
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
    return ViewCoordinates::AreaOn(Owner(), rectangle);
}

// Doesn't touch the nodes between the zoomer and the pivot, because animations move them.
void GameboardView::LayOut() {
    constexpr float inFront = -50;
    // For an area of 900 by 900, a board of 9 by 5 and a minimum of 9 by 9, a tile is 100. Centred
    // and without an offset, the pivot is at (-400, -200) from the area's middle, where the zoomer
    // stands.
    const GameboardLayout layout(
        {area_.Size(), boardSize_, minBoardSize_, visualTileOffset_, anchorPosition_});
    perTileSize_ = layout.perTileSize;
    tileOffset_ = area_.Middle() + layout.shift;
    centerPosition_ = layout.pivot;
    boardPivotZoomer_->position = Vector3(area_.Middle(), boardPivotZoomer_->position.z);
    boardPivot_->scale = {perTileSize_, perTileSize_, 1};
    boardPivot_->position = Vector3(centerPosition_, inFront);
    // Last, because listeners read the new tile size and area.
    LayoutChanged.Raise();
}

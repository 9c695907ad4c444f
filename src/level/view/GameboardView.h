// The view of the board alone: it fits the board into an area, which may belong to another view.
#pragma once
#include "IGameViewContent.h"
#include "foundation/events/event.h"
#include "foundation/values/rect.h"
#include "ui/views/elements/ViewWithElements.h"

struct IGameboardFacade;

class GameboardView : public ViewWithElements {
public:
    void Members(MemberList& m) override;
    bool AwaitsAnswer() const override { return false; }
    void OverrideGameboardRect(Node& rectangle, std::optional<MinBoardSize> minBoardSize);
    void Initialize(IGameboardFacade& gameboard, GameboardAnchorPosition anchorPosition);
    void OnUpdate() override;
    void OnDestroyed() override;

    // Results of the layout. Positions are in the view's coordinates, sizes in units of its canvas.
    Event<> LayoutChanged;  // raised again whenever the window changes its shape
    Vector2 CenterPosition() const { return centerPosition_; }
    Vector2 TileOffset() const { return tileOffset_; }
    Vector2 MiddleOfArea() const { return area_.Middle(); }
    float PerTileSize() const { return perTileSize_; }
    int GameboardTileWidth() const { return int(boardSize_.x); }
    int GameboardTileHeight() const { return int(boardSize_.y); }

private:
    Rect FindArea() const;
    void LayOut();

    Ref<Node> positionAndMaxSizeRect_, boardPivot_, boardPivotZoomer_;
    Ref<Node> areaBelowClock_;  // replaces positionAndMaxSizeRect_ in levels with a clock
    Vector2 minBoardSize_;      // in cells
    Ref<Node> overrideMaxSizeRect_;

    bool isInitialized_ = false;
    GameboardAnchorPosition anchorPosition_ = GameboardAnchorPosition::Center;
    Vector2 boardSize_, visualTileOffset_;  // in cells
    Rect area_;
    Vector2 centerPosition_, tileOffset_;
    float perTileSize_ = 0;
};

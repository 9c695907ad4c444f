// For boards that scroll: how far they have moved since the last whole cell, the belt below the
// pieces, and the zones where the player wins or fails.
#pragma once
#include "CellPictures.h"
#include "TileMesh.h"
#include "board/view/board/VisualBoard.h"
#include "engine/node/template_path.h"
#include "ui/sounds/SoundEffectAsset.h"

class ScrollingBoardSystem;
struct ScrollingBoardGoalArea;

class VisualScrollingLevelSystem : public VisualSystem, public IVisualPositionOffsetSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

    Vector2 NormalPieceOffset() const override;
    Vector2 CameraLookupOffset() const override { return NormalPieceOffset(); }
    Coord ScrolledDistance() const override;
    std::optional<Rect> VisibleArea() const override { return visibleArea_; }

private:
    void CreateZoneVisual(const TemplatePath& look, const ScrollingBoardGoalArea& area,
                          const std::vector<Coord>& board);
    void LayBelt(GameBoard& gameBoard, const Rect& window) const;

    TemplatePath winZone_, failZone_;  // their TileMeshes are filled with the zone's cells
    Ref<CellPictures> belt_;           // on a node below a BeltWindow
    const ScrollingBoardSystem* scrollingBoardSystem_ = nullptr;  // null: the board doesn't scroll
    std::optional<Rect> visibleArea_;
};

// Cuts the belt off at the edges of the board.
class BeltWindow : public Component, public IDrawScope {
public:
    void ApplyTo(DrawScope& scope) override { scope.ClipBelow(area); }
    Rect area;  // in cells
};

// Marks the zone where the player fails. The nearer the pieces get, the more it glows. It flashes
// for a moment when the level is lost there.
class VisualDangerZone : public Component, public IPlayingAnimation {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    bool IsPlaying() const override;

private:
    bool WasReached() const;
    void Flash();

    Ref<TileMesh> look_;
    Ref<TileMesh> alarm_;  // in front of the pieces; inactive until the player fails here
    SoundEffect sound_;
    Ref<VisualBoard> board_;
    float secondsOfAlarm_ = 0;
};

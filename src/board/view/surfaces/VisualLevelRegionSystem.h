// Uses cloth to cover the regions of a board that aren't being played, except those with
// darkenWhenInactive off. When the region changes, the cloth is pulled off the new one and over the
// old one, while the view moves to the new one.
#pragma once
#include "TileMesh.h"
#include "board/view/board/VisualBoard.h"
#include "foundation/fibers/fiber.h"
#include "ui/sounds/SoundEffectAsset.h"

class LevelRegionSystem;
class VisualBoardCamera;
struct LevelRegion;

class VisualLevelRegionSystem : public VisualSystem, public IPlayingAnimation {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;
    bool IsPlaying() const override;

private:
    std::vector<Coord> FindCoveredCells(const LevelRegion* activeRegion) const;
    void OnActiveRegionChanged(const LevelRegion& activeRegion);
    void CoverSides() const;
    void SetVisible(bool visible);
    bool IsUncovered(Coord at, const LevelRegion& activeRegion) const;
    Routine MoveCover(std::vector<Coord> opening, std::vector<Coord> closing);
    void ShowOpening(const std::vector<Coord>& cells, float fold) const;
    void ShowClosing(const std::vector<Coord>& cells, float fold) const;
    void ShowFold(const std::vector<Coord>& cells, float fold) const;
    void ShowCoveredCells() const;

    Ref<TileMesh> tileMesh_;      // the cloth
    Ref<TileMesh> removedCover_;  // the part that is being pulled off
    Ref<TileMesh> fold_;  // moves from right to left; its node is scaled to the width of the fold
    SoundEffect sound_;

    GameBoard* gameBoard_ = nullptr;
    VisualBoard* visualBoard_ = nullptr;
    LevelRegionSystem* levelRegionSystem_ = nullptr;
    VisualBoardCamera* visualBoardCamera_ = nullptr;
    std::vector<Coord> board_, covered_;
    Fiber cameraFiber_{FiberBucket::Manual}, clothFiber_{FiberBucket::Manual};
    std::vector<Connection> connections_;
};

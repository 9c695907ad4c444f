#include "VisualLevelRegionSystem.h"

#include "board/game/GameBoard.h"
#include "board/regions/LevelRegionSystem.h"
#include "board/view/board/VisualBoardCamera.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"

#include <algorithm>

void VisualLevelRegionSystem::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("leaving", leaving_);
    m("roll", roll_);
    m("sound", sound_);
}

// Beside a region of a wide board its neighbours would be seen.
void VisualLevelRegionSystem::CoverSides() const {
    constexpr int wideBoard = 13;  // columns
    constexpr Vector2 sidesOfWideBoards{0.16f, 0};
    constexpr float rim = 0.25f;  // of the board, in cells
    if (!visualBoardCamera_) return;
    if (levelRegionSystem_->NumRegions() < 2 || gameBoard_->Cells().Columns() < wideBoard)
        return visualBoardCamera_->SetSafeArea({});
    float widest = 0;
    for (const LevelRegion& region : levelRegionSystem_->IterateRegions())
        widest = std::max(widest, region.GetSize().x + 1 + 2 * rim);
    visualBoardCamera_->SetSafeArea(sidesOfWideBoards, widest);
}

void VisualLevelRegionSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    gameBoard_ = &gameBoard;
    visualBoard_ = &visualBoard;
    levelRegionSystem_ = gameBoard.GetSystem<LevelRegionSystem>();
    visualBoardCamera_ = Owner().Find<VisualBoardCamera>();
    if (roll_) roll_->SetActive(false);
    connections_.push_back(levelRegionSystem_->ActiveRegionChanged.Connect(
        [this](const LevelRegion& active) { OnActiveRegionChanged(active); }));
    RebuildMask(levelRegionSystem_->ActiveRegion());
    if (auto* const reveal = Owner().Find<VisualBoardRevealSystem>()) {
        connections_.push_back(reveal->OnRevealStart.Connect([this] {
            SetVisible(false);
            cameraFiber_.Terminate();
        }));
        connections_.push_back(reveal->OnRevealComplete.Connect([this] { SetVisible(true); }));
    }
    CoverSides();
}

void VisualLevelRegionSystem::OnUpdate() {
    cameraFiber_.Step();
    clothFiber_.Step();
}

bool VisualLevelRegionSystem::IsPlaying() const {
    return !cameraFiber_.IsTerminated() || !clothFiber_.IsTerminated();
}

// ---------------------------------------------------------------- the cloth
void VisualLevelRegionSystem::SetVisible(bool visible) {
    if (tileMesh_) tileMesh_->Owner().SetActive(visible);
}

bool VisualLevelRegionSystem::IsClear(Coord at, const LevelRegion& activeRegion) const {
    return std::ranges::any_of(
        levelRegionSystem_->IterateRegions(), [&](const LevelRegion& region) {
            return region.Contains(at) && (&region == &activeRegion || !region.darkenWhenInactive);
        });
}

void VisualLevelRegionSystem::RebuildMask(const LevelRegion* activeRegion) {
    covered_.clear();
    if (activeRegion)
        for (const Cell& cell : gameBoard_->Cells().Iterate(CellsFilter::AllCells))
            if (!IsClear(cell.coord, *activeRegion)) covered_.push_back(cell.coord);
    if (tileMesh_) tileMesh_->Build(covered_, {.drawEdges = false});
}

void VisualLevelRegionSystem::OnActiveRegionChanged(const LevelRegion& activeRegion) {
    std::vector<Coord> uncovered = covered_;
    RebuildMask(&activeRegion);
    std::erase_if(uncovered, [this](Coord at) { return std::ranges::count(covered_, at) > 0; });
    if (leaving_ && !uncovered.empty()) clothFiber_.Start(DrawAway(std::move(uncovered)));
    constexpr float panSeconds = 1;
    if (visualBoardCamera_)
        cameraFiber_.Start(
            visualBoardCamera_->PanViewToPoint(activeRegion.GetRegionCentre(), panSeconds));
}

// ---------------------------------------------------------------- drawn away
// Whatever lies to the right of the end has gone.
void VisualLevelRegionSystem::ShowRest(const std::vector<Coord>& cells, float end) const {
    std::vector<TileMesh::GrowingCell> parts;
    for (const Coord at : cells)
        parts.push_back({at, std::clamp(end - (float(at.x) - 0.5f), 0.0f, 1.0f)});
    leaving_->Build(cells, {.growing = std::move(parts),
                            .drawEdges = false,
                            .revealMode = TileMesh::RevealMode::LeftToRight});
}

Routine VisualLevelRegionSystem::DrawAway(std::vector<Coord> cells) {
    constexpr float seconds = 0.9f;
    const auto [left, right] = std::ranges::minmax(cells, {}, &Coord::x);
    const auto [bottom, top] = std::ranges::minmax(cells, {}, &Coord::y);
    const float first = float(left.x) - 0.5f, last = float(right.x) + 0.5f;
    co_yield OnExit([leaving = leaving_, roll = roll_] {
        if (leaving) leaving->Clear();
        if (roll) roll->SetActive(false);
    });
    visualBoard_->SoundPlayer().Play(sound_);
    if (roll_) {
        roll_->SetActive(true);
        roll_->position.y = float(bottom.y + top.y) / 2;
        roll_->scale.y = float(top.y - bottom.y + 1);
    }
    const Curve movement = Curve::EaseInOut(0, 0, 1, 1);
    co_yield FiberAnimation::Animate(seconds, movement, [&, this](float part) {
        const float end = last + (first - last) * part;
        ShowRest(cells, end);
        if (roll_) roll_->position.x = end;
    });
}

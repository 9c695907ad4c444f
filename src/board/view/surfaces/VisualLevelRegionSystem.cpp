/*
 * Covers the cells outside the active region with cloth and animates the change to another region.
 * A change replaces covered_ at once, and MoveCover then sweeps a fold from right to left over the
 * cells that differ. During the sweep three meshes work together: one for cloth being removed, one
 * for cloth that stays or arrives, and one for the fold. The camera pans in a fiber of its own. A
 * board reveal hides the cloth first and lays it again at the end.
 */
#include "VisualLevelRegionSystem.h"

#include "VisibleCells.h"
#include "board/game/GameBoard.h"
#include "board/regions/LevelRegionSystem.h"
#include "board/view/board/VisualBoardCamera.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "engine/node/node.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_animation.h"

#include <algorithm>
#include <cmath>

void VisualLevelRegionSystem::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("leaving", removedCover_);
    m("roll", fold_);
    m("sound", sound_);
}

// On a wide board, hides the sides of the screen, where neighbouring regions would be visible.
void VisualLevelRegionSystem::CoverSides() const {
    constexpr int wideBoard = 13;  // columns
    constexpr Vector2 hiddenPartOfScreen{0.16f, 0};
    constexpr float rim = 0.25f;  // around the board, in cells
    if (!visualBoardCamera_) return;
    if (levelRegionSystem_->NumRegions() < 2 || gameBoard_->Cells().Columns() < wideBoard)
        return visualBoardCamera_->SetSafeArea({});
    // The widest region sets the width for all of them, so the view needn't change between
    // regions. A GetSize().x of 8 gives 8 + 1 + 0.5 = 9.5 cells.
    float widest = 0;
    for (const LevelRegion& region : levelRegionSystem_->IterateRegions())
        widest = std::max(widest, region.GetSize().x + 1 + 2 * rim);
    visualBoardCamera_->SetSafeArea(hiddenPartOfScreen, widest);
}

void VisualLevelRegionSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    gameBoard_ = &gameBoard;
    visualBoard_ = &visualBoard;
    levelRegionSystem_ = gameBoard.GetSystem<LevelRegionSystem>();
    visualBoardCamera_ = Owner().Find<VisualBoardCamera>();
    connections_.push_back(levelRegionSystem_->ActiveRegionChanged.Connect(
        [this](const LevelRegion& active) { OnActiveRegionChanged(active); }));
    board_ = GetVisibleCells(gameBoard);
    // Must be set before ShowCoveredCells, which draws from this list.
    covered_ = FindCoveredCells(levelRegionSystem_->ActiveRegion());
    ShowCoveredCells();
    if (auto* const reveal = Owner().Find<VisualBoardRevealSystem>()) {
        connections_.push_back(reveal->OnRevealStart.Connect([this] {
            SetVisible(false);
            cameraFiber_.Terminate();
        }));
        connections_.push_back(reveal->OnRevealComplete.Connect([this] {
            SetVisible(true);
            // Nothing opens here and every covered cell closes, so the fold crosses the whole
            // covered area.
            clothFiber_.Start(MoveCover({}, covered_));
        }));
    }
    CoverSides();
}

void VisualLevelRegionSystem::OnUpdate() {
    // Both fibers are in the Manual bucket, so they advance only through these calls.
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

bool VisualLevelRegionSystem::IsUncovered(Coord at, const LevelRegion& activeRegion) const {
    // Where regions overlap, one that is active or never darkened is enough to uncover the cell. A
    // cell in no region stays covered. The active region is recognised by its address, so callers
    // must pass the system's own object and not a copy.
    return std::ranges::any_of(
        levelRegionSystem_->IterateRegions(), [&](const LevelRegion& region) {
            return region.Contains(at) && (&region == &activeRegion || !region.darkenWhenInactive);
        });
}

std::vector<Coord> VisualLevelRegionSystem::FindCoveredCells(
    const LevelRegion* activeRegion) const {
    std::vector<Coord> covered;
    // Without an active region the list stays empty and no cloth is shown.
    if (activeRegion)
        for (const Cell& cell : gameBoard_->Cells().Iterate(CellsFilter::AllCells))
            if (!IsUncovered(cell.coord, *activeRegion)) covered.push_back(cell.coord);
    return covered;
}

void VisualLevelRegionSystem::ShowCoveredCells() const {
    if (tileMesh_) tileMesh_->Build(covered_, {.outline = board_});
}

static std::vector<Coord> Without(std::vector<Coord> cells, const std::vector<Coord>& others) {
    std::erase_if(cells, [&others](Coord at) { return Contains(others, at); });
    return cells;
}

void VisualLevelRegionSystem::OnActiveRegionChanged(const LevelRegion& activeRegion) {
    // covered_ holds the final state before the animation begins, since ShowClosing and the
    // cleanup in MoveCover both draw from it.
    const std::vector<Coord> before = std::exchange(covered_, FindCoveredCells(&activeRegion));
    // Only the differences move. If the cloth lay on columns 5 to 9 and now belongs on 0 to 4, the
    // first list is 5 to 9 and the second 0 to 4. Cells covered both before and after are in
    // neither.
    clothFiber_.Start(MoveCover(Without(before, covered_), Without(covered_, before)));
    constexpr float panSeconds = 1;
    if (visualBoardCamera_)
        cameraFiber_.Start(
            visualBoardCamera_->PanViewToPoint(activeRegion.GetRegionCentre(), panSeconds));
}

// ---------------------------------------------------------------- moving the cloth
static std::vector<TileMesh::GrowingCell> MakeGrowingCells(const std::vector<Coord>& cells,
                                                           auto amountAt) {
    std::vector<TileMesh::GrowingCell> parts;
    // The clamp makes cells away from the fold either full or empty, so only the column under the
    // fold is partial.
    for (const Coord at : cells)
        parts.push_back({at, std::clamp(amountAt(float(at.x)), 0.0f, 1.0f)});
    return parts;
}

// On the new region, only the cloth to the left of the fold is still there.
void VisualLevelRegionSystem::ShowOpening(const std::vector<Coord>& cells, float fold) const {
    // Column x reaches from x - 0.5 to x + 0.5. With the fold at 3.25, column 2 is full, column 3
    // keeps 0.75 and column 4 is gone.
    if (removedCover_)
        removedCover_->Build(
            cells, {.growing = MakeGrowingCells(cells, [=](float x) { return fold - (x - 0.5f); }),
                    .revealMode = TileMesh::RevealMode::LeftToRight,
                    .outline = board_});
}

// The old region is covered to the right of the fold.
void VisualLevelRegionSystem::ShowClosing(const std::vector<Coord>& cells, float fold) const {
    // The mirror image of ShowOpening: with the fold at 3.25, column 3 has 0.25 and column 4 is
    // full. All of covered_ is passed, but only the closing cells get an amount.
    if (tileMesh_)
        tileMesh_->Build(
            covered_, {.growing = MakeGrowingCells(cells, [=](float x) { return x + 0.5f - fold; }),
                       .revealMode = TileMesh::RevealMode::RightToLeft,
                       .outline = board_});
}

// The fold is only drawn in rows that have cells on both sides of it, so it's never visible between
// regions or beyond the edge of the board.
void VisualLevelRegionSystem::ShowFold(const std::vector<Coord>& cells, float fold) const {
    if (!fold_) return;
    Node& node = fold_->Owner();
    // The list must not be empty here, which MoveCover ensures by returning early.
    const auto [first, last] = std::ranges::minmax(cells, {}, &Coord::x);
    const float half = node.scale.x / 2;
    // Keeps the whole width of the fold within the columns. For columns 2 to 6 and a width of 1,
    // the centre stays between 2 and 6. The fold must not be wider than these columns, as
    // std::clamp needs its lower limit to be no greater than the upper one.
    node.position.x = std::clamp(fold, float(first.x) - 0.5f + half, float(last.x) + 0.5f - half);
    // The columns under the two edges of the fold. With a width of 1, a centre at 3.2 gives 3 and
    // 4, while one at exactly 3 gives 3 for both.
    const int left = int(std::floor(node.position.x - half + 0.5f)),
              right = int(std::ceil(node.position.x + half - 0.5f));
    std::vector<Coord> rows;
    // Looking only at the left column adds each row once. The x is 0 because the node's position
    // already places the fold.
    for (const Coord at : cells)
        if (at.x == left && Contains(cells, Coord{right, at.y})) rows.push_back({0, at.y});
    fold_->Build(std::move(rows));
}

// Takes the lists by value, so that the coroutine owns them while it is suspended. References to
// the caller's temporaries would dangle after the first yield.
Routine VisualLevelRegionSystem::MoveCover(std::vector<Coord> opening, std::vector<Coord> closing) {
    constexpr float seconds = 0.9f;
    std::vector<Coord> both = opening;
    both.insert(both.end(), closing.begin(), closing.end());
    // Leaves before the sound and before minmax, which needs at least one cell.
    if (both.empty()) co_return;
    const auto [left, right] = std::ranges::minmax(both, {}, &Coord::x);
    const float first = float(left.x) - 0.5f, last = float(right.x) + 0.5f;
    // Draws the plain final state again, without partial cells, and empties the two meshes that
    // are only used during the movement.
    co_yield OnExit([this] {
        ShowCoveredCells();
        if (removedCover_) removedCover_->Clear();
        if (fold_) fold_->Clear();
    });
    visualBoard_->SoundPlayer().Play(sound_);
    const Curve movement = Curve::EaseInOut(0, 0, 1, 1);
    co_yield FiberAnimation::Animate(seconds, movement, [&, this](float part) {
        // Runs from the right edge to the left one. For columns 2 to 6 it starts at 6.5, is at 4
        // when part is 0.5, and ends at 1.5.
        const float fold = last + (first - last) * part;
        ShowOpening(opening, fold);
        ShowClosing(closing, fold);
        ShowFold(both, fold);
    });
}

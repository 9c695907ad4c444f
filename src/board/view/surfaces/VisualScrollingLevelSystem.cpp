/*
 * Shows the movement and the zones of a scrolling board, and warns as the fail zone comes closer.
 * Initialize builds the zones, visible area and belt once. After that OnUpdate only shifts the
 * belt by the offset that the scrolling system reports, the same one that pieces and camera ask
 * for. The danger zone works separately: it looks up the board itself, sets its glow each frame
 * and runs a short alarm after a failure, which counts as a running animation.
 */
#include "VisualScrollingLevelSystem.h"

#include "VisibleCells.h"
#include "board/game/GameBoard.h"
#include "board/goals/ILevelAttempt.h"
#include "board/regions/ScrollingBoardSystem.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualScrollingLevelSystem::Members(MemberList& m) {
    m("winZone", winZone_);
    m("failZone", failZone_);
    m("belt", belt_);
}

static Rect GetBounds(const std::vector<Coord>& visible) {
    // Needs at least one cell. Cells are centred on whole numbers, so columns 0 to 8 give a left
    // edge of -0.5 and a width of 9.
    const auto [left, right] = std::ranges::minmax(visible, {}, &Coord::x);
    const auto [bottom, top] = std::ranges::minmax(visible, {}, &Coord::y);
    return {float(left.x) - 0.5f, float(bottom.y) - 0.5f, float(right.x - left.x + 1),
            float(top.y - bottom.y + 1)};
}

// Pieces come and go at two edges. Effects may reach beyond the other two, as on any board.
static Rect ExtendSideways(const Rect& window, ScrollingDirection direction) {
    constexpr float farAway = 100;
    return direction == ScrollingDirection::Up
               ? Rect{-farAway, window.y, 2 * farAway, window.height}
               : Rect{window.x, -farAway, window.width, 2 * farAway};
}

void VisualScrollingLevelSystem::Initialize(GameBoard& gameBoard, VisualBoard&) {
    scrollingBoardSystem_ = gameBoard.GetSystem<ScrollingBoardSystem>();
    // On a board that doesn't scroll, the members below stay unset, and the offset and distance
    // are reported as zero.
    SetEnabled(scrollingBoardSystem_ != nullptr);
    if (!scrollingBoardSystem_) return;
    const std::vector<Coord> visible = GetVisibleCells(gameBoard);
    if (scrollingBoardSystem_->CanWinByClearing())
        CreateZoneVisual(winZone_, scrollingBoardSystem_->WinZone(), visible);
    CreateZoneVisual(failZone_, scrollingBoardSystem_->FailZone(), visible);
    const Rect window = GetBounds(visible);
    visibleArea_ = ExtendSideways(window, scrollingBoardSystem_->Direction());
    if (belt_) LayBelt(gameBoard, window);
}

void VisualScrollingLevelSystem::CreateZoneVisual(const TemplatePath& look,
                                                  const ScrollingBoardGoalArea& area,
                                                  const std::vector<Coord>& board) {
    constexpr float behindPieces = 9.5f;
    Node* const made = look ? AddCopyOfTemplate(look, Owner()) : nullptr;
    if (!made) return;
    made->position.z = behindPieces;
    std::vector<Coord> cells;
    // Only visible cells of the zone are filled, while the outline is that of the whole visible
    // board.
    std::ranges::copy_if(board, std::back_inserter(cells),
                         [&](Coord at) { return area.Contains(at); });
    for (TileMesh* const surface : made->FindAllBelow<TileMesh>(Search::All))
        surface->Build(cells, {.outline = board});
}

// The belt also covers the row or column that comes into view with the next step.
void VisualScrollingLevelSystem::LayBelt(GameBoard& gameBoard, const Rect& window) const {
    // Takes all cells, not just the visible ones, and leaves it to the BeltWindow to cut off the
    // rest.
    for (const Cell& cell : gameBoard.Cells().Iterate(CellsFilter::AllCells))
        belt_->cells.push_back(cell.coord);
    if (auto* const shown = belt_->Owner().FindAbove<BeltWindow>()) shown->area = window;
}

void VisualScrollingLevelSystem::OnUpdate() {
    if (belt_) belt_->Owner().position = Vector3(NormalPieceOffset());
}

Vector2 VisualScrollingLevelSystem::NormalPieceOffset() const {
    return scrollingBoardSystem_ ? scrollingBoardSystem_->VisualOffset() : Vector2();
}

Coord VisualScrollingLevelSystem::ScrolledDistance() const {
    return scrollingBoardSystem_ ? scrollingBoardSystem_->ScrolledDistance() : Coord();
}

// ---------------------------------------------------------------- danger zone
void VisualDangerZone::Members(MemberList& m) {
    m("look", look_);
    m("alarm", alarm_);
    m("sound", sound_);
}

void VisualDangerZone::OnUpdate() {
    constexpr float beginsAt = 0.4f, endsAt = 0.1f;  // the part of the board that is still free
    constexpr float faint = 0.25f, pulsesPerSecond = 1.5f;
    // Done on the first update that finds a board. Registering in the same step keeps it from
    // being added again while board_ is set.
    if (!board_) {
        board_ = Owner().FindAbove<VisualBoard>();
        if (board_) board_->runningAnimations.Add(*this);
    }
    const auto* const scrolling =
        board_ ? board_->GetGameBoard().GetSystem<ScrollingBoardSystem>() : nullptr;
    if (!scrolling || !look_) return;
    if (alarm_ && WasReached()) Flash();
    const float left = scrolling->GetNormalizedDistanceFromFailZone();
    // Rises as the free part shrinks: 0.4 or more gives 0, 0.25 gives 0.5, and 0.1 or less gives
    // 1.
    const float danger = std::clamp((beginsAt - left) / (beginsAt - endsAt), 0.0f, 1.0f);
    // Wrapping the time keeps it small enough for a float to stay precise. 1000 seconds hold 1500
    // whole pulses, so the wrap hardly shows.
    const float time = float(std::fmod(frameClock.time, 1000)) * pulsesPerSecond * 6.283f;
    // Without danger the alpha stays at 0.25. At full danger it pulses between 0.775 and 1.
    look_->tint.a = faint + (1 - faint) * danger * (0.85f + 0.15f * sinf(time));
}

// ---------------------------------------------------------------- alarm
// Long enough for the flashes below: more than three in a second can harm people with epilepsy.
static constexpr float secondsOfAlarm = 1.3f;

bool VisualDangerZone::WasReached() const {
    return board_ && board_->LevelAttempt().State() == BoardState::Failed;
}

bool VisualDangerZone::IsPlaying() const {
    // Flash caps its timer at exactly this limit, which ends the animation.
    return alarm_ && WasReached() && secondsOfAlarm_ < secondsOfAlarm;
}

void VisualDangerZone::Flash() {
    constexpr float flashes = 3, strength = 0.75f;
    // The node is still inactive only on the first call, so the sound plays once. This check has
    // to come before the node is activated.
    if (!alarm_->Owner().ActiveSelf()) board_->SoundPlayer().Play(sound_);
    alarm_->Owner().SetActive(true);
    secondsOfAlarm_ = std::min(secondsOfAlarm_ + frameClock.step, secondsOfAlarm);
    // The sine covers three half waves, and its absolute value makes them three flashes in 1.3
    // seconds, about 2.3 per second. The alpha ends near 0, so the alarm is invisible afterwards
    // although its node stays active.
    alarm_->tint.a =
        strength * std::abs(sinf(secondsOfAlarm_ / secondsOfAlarm * flashes * 3.14159f));
}

#include "VisualBoosters.h"

#include "board/game/GameBoard.h"
#include "board/view/board/VisualBoardCamera.h"
#include "board/view/surfaces/VisualBombShake.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>

void IVisualBooster::Members(MemberList& m) {
    BoardEffect::Members(m);
    m("startSound", startSound_);
}

// On a scrolling board, the pieces aren't exactly on their cells, and move on below the booster. So
// the booster moves with them.
void IVisualBooster::OnUpdate() {
    const auto* const board = Owner().FindAbove<VisualBoard>();
    if (!board) return;
    const Vector2 passed = Vector2(board->ScrolledDistance()) + board->NormalPieceOffset();
    Owner().position =
        Owner().position + Vector3(passed - std::exchange(scrolledDistance_, passed));
}

// ---------------------------------------------------------------- along a line
static Vector3 In(Coord dir, float way) { return {float(dir.x) * way, float(dir.y) * way, 0}; }

static void PlaceAtOrigin(Node& node, const BoosterHitLineState& state) {
    node.position = {float(state.origin.x), float(state.origin.y), node.position.z};
}

// Shows the line from the first to the last cell that the booster can hit.
static void StretchOverCells(const Ref<Node>& mark, const VisualBoard& board,
                             const BoosterHitLineState& state) {
    if (!mark) return;
    const bool isRow = state.dir.x != 0;
    int first = Cells::maxSideLength, last = 0;
    for (const Cell& cell : board.GetGameBoard().Cells().Iterate(CellsFilter::OnlyEnabledCells)) {
        const Coord fromOrigin = cell.coord - state.origin;
        if ((isRow ? fromOrigin.y : fromOrigin.x) != 0) continue;
        first = std::min(first, isRow ? cell.coord.x : cell.coord.y);
        last = std::max(last, isRow ? cell.coord.x : cell.coord.y);
    }
    const float length = float(last - first + 1);
    const float middle = float(first + last) / 2 - float(isRow ? state.origin.x : state.origin.y);
    mark->scale = isRow ? Vector3(length, 1, 1) : Vector3(1, length, 1);
    mark->position = {isRow ? middle : 0, isRow ? 0 : middle, mark->position.z};
}

static Routine MoveUntilComplete(Ref<Node> node, std::shared_ptr<const BoosterHitLineState> state) {
    for (; node && !state->complete; co_yield NextStep)
        node->position = node->position + In(state->dir, state->speed * frameClock.step);
}

void VisualBoosterHitColumn::Members(MemberList& m) {
    IVisualBooster::Members(m);
    m("skeleton", skeleton_);
    m("particles", particles_);
    m("mark", mark_);
}

Coord VisualBoosterHitColumn::GetEffectSpawnPos(Coord target,
                                                const VisualBoard& visualBoard) const {
    return {target.x, visualBoard.ScreenPosToCoord({}).y};
}

Routine VisualBoosterHitColumn::AnimationLogic(VisualBoard& visualBoard,
                                               std::shared_ptr<const BoosterHitLineState> state) {
    particles_->SetActive(false);
    PlaceAtOrigin(Owner(), *state);
    StretchOverCells(mark_, visualBoard, *state);
    skeleton_->Play(0, "In", Loop::No);
    skeleton_->Queue(0, "Idle", Loop::Yes);
    co_yield FiberHelper::Wait(state->moveToStartTime);
    co_yield FiberHelper::Wait(state->warmUpTime);
    particles_->SetActive(true);
    co_yield MoveUntilComplete(Owner(), state);
    co_yield FiberHelper::Wait(state->delayAfterAnimation);
}

// ----------------
void VisualBoosterHitRow::Members(MemberList& m) {
    IVisualBooster::Members(m);
    m("skeleton", skeleton_);
    m("particles", particles_);
    m("mark", mark_);
    m("animationCurve", animationCurve_);
}

Coord VisualBoosterHitRow::GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const {
    return {visualBoard.ScreenPosToCoord({screenSize.x, 0}).x, target.y};
}

static constexpr float HIDE_ON_THE_RIGHT_EXTRA_ANIMATION_TIME = 0.1f;  // seconds
// In cells. The blades in GameBoard/Boosters/Shears are this far to the right of its position.
static constexpr float HIDE_ON_THE_RIGHT_EXTRA_OFFSET = 2;

Routine VisualBoosterHitRow::AnimationLogic(VisualBoard& visualBoard,
                                            std::shared_ptr<const BoosterHitLineState> state) {
    particles_->SetActive(false);
    PlaceAtOrigin(Owner(), *state);
    StretchOverCells(mark_, visualBoard, *state);
    skeleton_->Play(0, "In", Loop::No);
    co_yield FiberHelper::Wait(
        std::max(0.0f, state->moveToStartTime - HIDE_ON_THE_RIGHT_EXTRA_ANIMATION_TIME));
    co_yield HideCircularSawOnTheRight(state);
    skeleton_->Play(0, "Idle", Loop::Yes);
    particles_->SetActive(true);
    co_yield MoveUntilComplete(Owner(), state);
    co_yield FiberHelper::Wait(state->delayAfterAnimation);
}

// Moves the figure back to where it must start, so that it reaches the first cell exactly when the
// rules hit that cell.
Routine VisualBoosterHitRow::HideCircularSawOnTheRight(
    std::shared_ptr<const BoosterHitLineState> state) {
    const float duration = (HIDE_ON_THE_RIGHT_EXTRA_ANIMATION_TIME + state->warmUpTime) / 2;
    const Vector3 way =
        In(state->dir, -duration * state->speed) - Vector3(HIDE_ON_THE_RIGHT_EXTRA_OFFSET, 0, 0);
    co_yield FiberAnimation::Animate(
        duration, animationCurve_, [=, node = Ref<Node>(Owner()), gone = 0.0f](float part) mutable {
            if (node) node->position = node->position + way * (part - std::exchange(gone, part));
        });
}

// ---------------------------------------------------------------- one cell
void VisualBoosterHitSingle::Members(MemberList& m) {
    IVisualBooster::Members(m);
    m("skeleton", skeleton_);
    m("particles", particles_);
    m("hitSound", hitSound_);
}

void VisualBoosterHitSingle::FlipObjectBasedOnPosition(const VisualBoard& visualBoard) {
    constexpr float X_THRESHOLD_PERCENTAGE = 0.55f;
    Node& figure = skeleton_->Owner();
    const float x = visualBoard.BoardCamera()->WorldToViewport(figure.WorldPosition()).x;
    figure.scale.x = std::abs(figure.scale.x) * (x <= X_THRESHOLD_PERCENTAGE ? 1.0f : -1.0f);
}

Routine VisualBoosterHitSingle::AnimationLogic(VisualBoard& visualBoard,
                                               std::shared_ptr<const BoosterHitSingleState> state) {
    particles_->SetActive(false);
    FlipObjectBasedOnPosition(visualBoard);
    SkeldaExtensions::PlayAnimation(*skeleton_, 0, "ClearSingle", Loop::No, ForceUpdate::Yes);
    co_yield FiberHelper::Wait(state->particlesDelay);
    particles_->SetActive(true);
    visualBoard.SoundPlayer().Play(hitSound_);
    constexpr float shake = 0.5f;
    if (auto* const board = visualBoard.Owner().Find<VisualBombShake>()) board->ShakeBoard(shake);
    co_yield FiberHelper::Wait(state->animationDuration);
}

// ---------------------------------------------------------------- the whole board
void VisualBoosterShuffle::Members(MemberList& m) {
    IVisualBooster::Members(m);
    m("skeletonAnimation", skeletonAnimation_);
}

// The middle of the visible part of the board, which isn't always in the middle of the screen.
Coord VisualBoosterShuffle::GetEffectSpawnPos(Coord, const VisualBoard& visualBoard) const {
    const auto* const view = visualBoard.Owner().Find<VisualBoardCamera>();
    return VisualBoard::ToCoord(view ? view->CurrentFocalPoint() : visualBoard.GetBoardCenter());
}

Routine VisualBoosterShuffle::AnimationLogic(VisualBoard&,
                                             std::shared_ptr<const BoosterShuffleState> state) {
    skeletonAnimation_->Owner().SetActive(false);
    co_yield FiberHelper::Wait(state->shuffleVisualBoosterDelay);
    skeletonAnimation_->Owner().SetActive(true);
    co_yield SkeldaExtensions::PlayUntilEnd(skeletonAnimation_, "Shuffle");
}

Routine VisualBoosterDoubleSeeker::AnimationLogic(VisualBoard& visualBoard,
                                                  std::shared_ptr<const BoosterRunState>) {
    constexpr float duration = 5,  // seconds
        way = 10;                  // cells to each side of the middle
    const Vector2 centre = visualBoard.GetBoardCenter();
    co_yield FiberAnimation::Animate(duration, [=, node = Ref<Node>(Owner())](float part) {
        const float shift = way * (2 * part - 1);
        if (node) node->position = {centre.x + shift, centre.y + shift, -10};
    });
}

/*
 * Follows a piece of the rules and draws it smoothly between ticks. UpdateVisuals runs for each
 * tick and shifts the current position to the previous one before it works out the new one;
 * InterpolatePosition then blends the two for a frame. Changes of the busy state are turned into
 * StartedFalling and Landed, and the landing component plays its squash and bounce on Landed.
 * Created must come first, since it sets the piece and board that the other methods and the
 * components use.
 */
#include "VisualPiece.h"

#include "VisualBoard.h"
#include "board/definitions/PieceDefinition.h"
#include "board/gravity/Gravity.h"
#include "board/model/Cells.h"
#include "board/model/Piece.h"
#include "engine/node/component_classes.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <utility>

void VisualComponent::VisualPieceCreated(::VisualPiece& piece) {
    // Set before OnInitialized, which may already ask for the piece or the board.
    visualPiece_ = &piece;
    OnInitialized();
}

VisualBoard& VisualComponent::GetVisualBoard() const { return visualPiece_->GetVisualBoard(); }
Piece& VisualComponent::GetPiece() const { return visualPiece_->GetPiece(); }

// ---------------------------------------------------------------- piece
template <class Call> void VisualPiece::ForEachComponent(Call call) {
    // Goes by index and reads the size again each time, so that a component added during a call
    // doesn't break the loop.
    const auto& all = Owner().Components();
    for (std::size_t i = 0; i < all.size(); ++i)
        if (auto* const one = As<VisualComponent>(*all[i])) call(*one);
}

void VisualPiece::Created(Piece& piece, VisualBoard& visualBoard) {
    piece_ = &piece;
    visualBoard_ = &visualBoard;
    busyChanged_ = piece.Busyness().BusyStateChanged.Connect([this] { BusyStateChanged(); });
    // Both positions start out equal, so the first frames don't show the piece gliding in from
    // elsewhere.
    Owner().position = previousPosition_ = currentPosition_ = LogicalPosition();
    ForEachComponent([this](VisualComponent& one) { one.VisualPieceCreated(*this); });
    // Comes after the loop, because the landing component added here is initialized separately; if
    // it were added earlier, the loop would initialize it a second time.
    SetupMovementAnimations();
}

void VisualPiece::SetupMovementAnimations() {
    const auto* const settings = visualBoard_->Owner().Find<VisualMovementSettings>();
    const auto* const own = Owner().Find<VisualLandingHandler>();
    if (!settings || (own && own->OverridesDefaultAnimations())) return;
    const ComponentClass* const landing = FindComponentClass(settings->defaultLandAnimator);
    if (!landing) return;
    if (auto* const added = As<VisualLandingHandler>(Owner().AddComponent(*landing)))
        added->VisualPieceCreated(*this);
}

void VisualPiece::UpdateVisuals() {
    previousPosition_ = currentPosition_;
    currentPosition_ = LogicalPosition();
    currentPosition_.y += HeightAboveEntry();
    // In the first tick after EnterFromAbove, the previous position is still in the cell itself.
    // For a piece waiting above row 8, the current height is 9, so the previous one is raised from
    // 8 to 9; otherwise the piece would be seen moving up first.
    if (std::exchange(waitsAbove_, false) && currentPosition_.y > previousPosition_.y)
        previousPosition_.y += 1;
    ForEachComponent([](VisualComponent& one) { one.UpdateVisuals(); });
}

void VisualPiece::InterpolatePosition() {
    // At a stepFraction of 0.25, a fall from height 5 to 4 is drawn at 4.75.
    Owner().position = LerpNoClamp(previousPosition_, currentPosition_, frameClock.stepFraction);
}

Vector2 VisualPiece::JumpToCell() {
    if (piece_->Busyness().Get<IMovementBusyState>()) return {};
    const Vector3 from = currentPosition_;
    // Both positions are set, so nothing is left to interpolate. The result points from the new
    // place back to the old one: a jump from column 2 to column 4 returns -2 for x.
    Owner().position = previousPosition_ = currentPosition_ = LogicalPosition();
    return Vector2(from - currentPosition_);
}

void VisualPiece::Exit() {
    ForEachComponent([](VisualComponent& one) { one.Exit(); });
}

// The position according to the rules: between two cells while the piece moves. Upper rows are
// behind the rows below them.
Vector3 VisualPiece::LogicalPosition() const {
    const auto& busy = piece_->Busyness();
    // A piece that neither moves nor has a cell keeps its last place, and only its depth is worked
    // out again.
    Vector3 place = currentPosition_;
    if (const auto* const moving = busy.Get<IMovementBusyState>())
        place = LerpNoClamp(Vector2(moving->ComingFrom()), Vector2(moving->Destination()),
                            std::clamp(moving->PositionNormalized(), 0.0f, 1.0f)) +
                visualBoard_->NormalPieceOffset();
    else if (const Cell* const cell = piece_->Cell())
        place = Vector2(cell->coord) + visualBoard_->NormalPieceOffset();
    if (const auto* const sorted = busy.Get<ICustomDepthSortBusyState>())
        place.z = visualBoard_->GetDepth(sorted->GetHeight(), sorted->GetDepthBoardLayer());
    else
        place.z = visualBoard_->GetDepth(place.y, int(piece_->Definition().boardLayer));
    return place;
}

// How far above its place a new piece must still be drawn while it falls in, from 1 to 0 cells. The
// distance reaches 0 when the piece arrives at the second cell, so smoothly that the piece hardly
// slows down.
static float EntryOffset(const GravityBusyState& fall) {
    const float way = std::clamp(fall.currentPositionNormalized, 0.0f, 1.0f);
    const float speed = fall.currentSpeed, gain = 2 * fall.acceleration;
    // From v² = v0² + 2as over one cell: first is the speed at the start of the cell and last the
    // speed at its end. With speed 3, acceleration 6 and 5/12 of the way done, first is 2 and last
    // is 4, so half the time has passed and the offset is 0.5² = 0.25. Without acceleration both
    // speeds are equal, and the way itself is used instead of dividing by 0.
    const float first = sqrtf(std::max(speed * speed - gain * way, 0.0f));
    const float last = sqrtf(first * first + gain);
    const float timePassed = last > first ? (speed - first) / (last - first) : way;
    const float left = 1 - std::clamp(timePassed, 0.0f, 1.0f);
    return left * left;
}

void VisualPiece::EnterFromAbove() {
    // The piece must already be on a cell, which is remembered as the place where it enters.
    entry_ = piece_->Cell()->coord;
    waitsAbove_ = true;
}

// If a new piece can fall further at once, the rules start it in its first cell. It is still drawn
// as if it came from above.
float VisualPiece::HeightAboveEntry() {
    if (!entry_) return 0;
    const auto* const fall = piece_->Busyness().Get<GravityBusyState>();
    if (fall && fall->comingFrom == *entry_) return EntryOffset(*fall);
    // Still waiting to fall in, so it is drawn a full cell higher.
    if (!fall && piece_->States().HasState<TopSpawnState>()) return 1;
    // Any other state ends the entry for good. In a fall that goes on from the second cell, the
    // offset has already reached 0, so the piece doesn't jump.
    entry_.reset();
    return 0;
}

void VisualPiece::BusyStateChanged() {
    auto* const gravity = piece_->Busyness().Get<GravityBusyState>();
    if (gravity && !isFalling_) {
        stopped_ = gravity->WasForceStopped.Connect([this](GravityBusyState& state) {
            const Vector2 place = Vector2(state.destination) + visualBoard_->NormalPieceOffset();
            // Setting both positions puts the piece on its destination at once, without drawing
            // the rest of the fall. The depth is kept.
            currentPosition_ = previousPosition_ = {place, currentPosition_.z};
        });
        StartedFalling.Raise();
    } else if (!gravity && isFalling_)
        Landed.Raise();
    // Updated last, because the checks above compare with the former value. Going from one gravity
    // state straight to another therefore raises neither event.
    isFalling_ = gravity;
}

// ---------------------------------------------------------------- movements
void VisualMovementSettings::Members(MemberList& m) {
    m("mergePiecesCurve", mergePiecesCurve);
    m("spawnDropCurve", spawnDropCurve);
    m("landingSquashCurve", landingSquashCurve);
    m("landingBounceCurve", landingBounceCurve);
    m("defaultLandAnimator", defaultLandAnimator);
}

void VisualLandingUsingTransform::Members(MemberList& m) {
    m("squashPivot", squashPivot_);
    m("bouncePivot", bouncePivot_);
}

void VisualLandingUsingTransform::OnInitialized() {
    landed_ = GetVisualPiece().Landed.Connect([this] { fiber_.Start(Land()); });
    if (!bouncePivot_) {
        // The children are listed before the pivot is added, otherwise the pivot would be moved
        // into itself.
        const std::vector<Node*> looks = Owner().Children();
        bouncePivot_ = Owner().AddChild("landAnimPivot");
        for (Node* const look : looks) look->SetParent(*bouncePivot_);
    }
    if (!squashPivot_) squashPivot_ = bouncePivot_;
}

void VisualLandingUsingTransform::UpdateVisuals() {
    // The routine ending isn't enough to stop: ticks go on until OnUpdate has drawn the piece with
    // both interpolated numbers at 0.
    if (fiber_.IsTerminated() && isAtRest_) return;
    fiber_.Step();
    interpolator_.Tick();
    isAtRest_ = false;
}

void VisualLandingUsingTransform::OnUpdate() {
    if (isAtRest_ || !squashPivot_ || !bouncePivot_) return;
    const float squash = interpolator_(squash_), bounce = interpolator_(bounce_);
    // A squash of 1 makes the piece 1.15 times as wide and 0.8 times as high, and 0 gives its
    // normal size.
    squashPivot_->scale = {1 + 0.15f * squash, 1 - 0.2f * squash, 1};
    bouncePivot_->position = {0, bounce, 0};
    isAtRest_ = fiber_.IsTerminated() && squash == 0 && bounce == 0;
}

Routine VisualLandingUsingTransform::Land() {
    // Needs a VisualMovementSettings on the board's node. The curves are used by reference across
    // the steps, so it must stay there while the routine runs.
    const auto& settings = *GetVisualBoard().Owner().Find<VisualMovementSettings>();
    const Curve &squash = settings.landingSquashCurve, &bounce = settings.landingBounceCurve;
    // The longer curve decides: 0.2 and 0.3 seconds give 0.3.
    const float length = std::max(squash.Duration(), bounce.Duration());
    for (float time = 0; time < length; time += frameClock.step) {
        squash_ = squash(time);
        bounce_ = bounce(time);
        co_yield NextStep;
    }
    // The curves needn't end at exactly 0, but OnUpdate compares with 0 to find out that the piece
    // is at rest.
    squash_ = bounce_ = 0;
}

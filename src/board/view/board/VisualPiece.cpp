#include "VisualPiece.h"

#include "VisualBoard.h"
#include "board/gravity/Gravity.h"
#include "board/model/Cells.h"
#include "board/model/Piece.h"
#include "board/model/PieceDefinition.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <utility>

void VisualComponent::VisualPieceCreated(::VisualPiece& piece) {
    visualPiece_ = &piece;
    OnInitialized();
}

VisualBoard& VisualComponent::GetVisualBoard() const { return visualPiece_->GetVisualBoard(); }
Piece& VisualComponent::GetPiece() const { return visualPiece_->GetPiece(); }

// ---------------------------------------------------------------- piece
template <class Call> void VisualPiece::EachComponent(Call call) {
    const auto& all = Owner().Components();
    for (std::size_t i = 0; i < all.size(); ++i)
        if (auto* const one = As<VisualComponent>(*all[i])) call(*one);
}

void VisualPiece::Created(Piece& piece, VisualBoard& visualBoard) {
    piece_ = &piece;
    visualBoard_ = &visualBoard;
    busyChanged_ = piece.Busyness().BusyStateChanged.Connect([this] { BusyStateChanged(); });
    SetupMovementAnimations();
    EachComponent([this](VisualComponent& one) { one.VisualPieceCreated(*this); });
    Owner().position = before_ = now_ = PlaceByRules();
}

void VisualPiece::SetupMovementAnimations() {
    const auto* const own = Owner().Find<VisualLandingHandler>();
    if (visualBoard_->Owner().Find<VisualMovementSettings>() &&
        !(own && own->OverridesDefaultAnimations()))
        Owner().Add<VisualLanding>();
}

void VisualPiece::UpdateVisuals() {
    before_ = now_;
    now_ = PlaceByRules();
    now_.y += HeightAboveEntry();
    if (std::exchange(waitsAbove_, false) && now_.y > before_.y) before_.y += 1;
    EachComponent([](VisualComponent& one) { one.UpdateVisuals(); });
}

void VisualPiece::DrawBetweenTicks() {
    Owner().position = before_ + (now_ - before_) * frameClock.betweenSteps;
}

void VisualPiece::Exit() {
    EachComponent([](VisualComponent& one) { one.Exit(); });
}

// Between two cells while it moves. Rows further up lie behind those below them.
Vector3 VisualPiece::PlaceByRules() const {
    const auto& busy = piece_->Busyness();
    Vector3 place = now_;
    if (const auto* const moving = busy.Get<IMovementBusyState>()) {
        const Vector2 from = moving->ComingFrom(), to = moving->Destination();
        place = Vector3(from + (to - from) * std::clamp(moving->PositionNormalized(), 0.0f, 1.0f));
    } else if (const Cell* const cell = piece_->Cell())
        place = Vector3(Vector2(cell->coord));
    if (const auto* const sorted = busy.Get<ICustomDepthSortBusyState>())
        place.z = visualBoard_->GetDepth(sorted->GetHeight(), sorted->GetDepthBoardLayer());
    else
        place.z = visualBoard_->GetDepth(place.y, int(piece_->Definition().boardLayer));
    return place;
}

// How much of the way from above a falling piece has still to make up, from 1 to 0. That ends with
// the first cell of the fall, and the piece hardly slows down then.
static float WayToMakeUp(const GravityBusyState& fall) {
    const float way = std::clamp(fall.currentPositionNormalized, 0.0f, 1.0f);
    const float speed = fall.currentSpeed, gain = 2 * fall.acceleration;
    const float first = sqrtf(std::max(speed * speed - gain * way, 0.0f));
    const float last = sqrtf(first * first + gain);
    const float timePassed = last > first ? (speed - first) / (last - first) : way;
    const float left = 1 - std::clamp(timePassed, 0.0f, 1.0f);
    return left * left;
}

void VisualPiece::ComeFromAbove() {
    entry_ = piece_->Cell()->coord;
    waitsAbove_ = true;
}

// Where a new piece can fall on at once, the rules let it begin in its first cell. It is seen to
// come from above all the same.
float VisualPiece::HeightAboveEntry() {
    if (!entry_) return 0;
    const auto* const fall = piece_->Busyness().Get<GravityBusyState>();
    if (fall && fall->comingFrom == *entry_) return WayToMakeUp(*fall);
    if (!fall && piece_->States().HasState<TopSpawnState>()) return 1;
    entry_.reset();
    return 0;
}

void VisualPiece::BusyStateChanged() {
    auto* const gravity = piece_->Busyness().Get<GravityBusyState>();
    if (gravity && !isFalling_) {
        stopped_ = gravity->WasForceStopped.Connect([this](GravityBusyState& state) {
            now_ = before_ = {float(state.destination.x), float(state.destination.y), now_.z};
        });
        StartedFalling.Raise();
    } else if (!gravity && isFalling_)
        Landed.Raise();
    isFalling_ = gravity;
}

bool VisualPiece::IsReadyForAnimation() const { return !piece_->HasLeft() && piece_->Cell(); }

// ---------------------------------------------------------------- movements
void VisualMovementSettings::Members(MemberList& m) {
    m("mergePiecesCurve", mergePiecesCurve);
    m("spawnDropCurve", spawnDropCurve);
    m("landingSquashCurve", landingSquashCurve);
    m("landingBounceCurve", landingBounceCurve);
}

void VisualLanding::Members(MemberList& m) { m("pivot", pivot_); }

void VisualLanding::OnInitialized() {
    if (!pivot_) pivot_ = GetVisualPiece().Owner().FindNode("Look");
    landed_ = GetVisualPiece().Landed.Connect([this] { fiber_.Start(Land()); });
}

Routine VisualLanding::Land() {
    const auto* const settings = GetVisualBoard().Owner().Find<VisualMovementSettings>();
    if (!pivot_ || !settings) co_return;
    const Curve &squash = settings->landingSquashCurve, &bounce = settings->landingBounceCurve;
    for (float time = 0; time < std::max(squash.Duration(), bounce.Duration());
         time += frameClock.step) {
        const float flat = squash(time);
        pivot_->scale = {1 + 0.15f * flat, 1 - 0.2f * flat, 1};
        pivot_->position.y = bounce(time);
        co_yield NextStep;
        if (!pivot_) co_return;
    }
    pivot_->scale = {1, 1, 1};
    pivot_->position = {};
}

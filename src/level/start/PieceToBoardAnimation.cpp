#include "PieceToBoardAnimation.h"

#include "board/play/IVisualGameboardFacade.h"
#include "board/systems/BoardTime.h"
#include "board/view/board/VisualPiece.h"
#include "engine/assets/asset_loader.h"
#include "engine/motion/particles.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/flights/TransformMoveUtility.h"

// ---------------------------------------------------------------- effects
void SimpleParticleEffect::Members(MemberList& m) { m("particles", particles_); }
void SimpleParticleEffect::PlayEffect() { particles_->Play(); }

void SpawnParticleEffect::Members(MemberList& m) {
    m("particles", particles_);
    m("spawnAtPivot", spawnAtPivot_);
    m("attachToPivot", attachToPivot_);
}

static Routine DestroyWhenFinished(Ref<Particles> particles) {
    while (particles && particles->IsAlive()) co_yield NextStep;
    if (particles) particles->Owner().Destroy();
}

// Creates the particles below the flying piece, so that they get its scale, and then moves them out
// of it, so that they don't fly along.
void SpawnParticleEffect::PlayEffect() {
    auto& particles =
        Assets::Create<Particles>(particles_, attachToPivot_ ? *spawnAtPivot_ : Owner());
    particles.Owner().SetLayerRecursively(Owner().layer);
    particles.Owner().SetWorldPosition(spawnAtPivot_->WorldPosition());
    const auto* const flight = Owner().FindAbove<PieceToBoardAnimation>();
    if (flight && !attachToPivot_)
        particles.Owner().SetParent(*flight->Owner().Parent(), KeepWorldTransform::Yes);
    if (!particles.IsAlive()) particles.Play();
    FiberCtrl::Pool().Run(DestroyWhenFinished(particles));
}

// ---------------------------------------------------------------- the flying piece
void PieceToBoardAnimation::Members(MemberList& m) {
    m("baseDuration", baseDuration_);
    m("durationPerTile", durationPerTile_);
    m("scaleCurve", scaleCurve_);
    m("movementCurve", movementCurve_);
    m("startEffect", startEffect_);
    m("impactEffect", impactEffect_);
    m("thrown", flyingPiece_,
      "Optional. Hidden when the piece lands, because the piece replaces it");
}

void PieceToBoardAnimation::Initialize() {
    startScale_ = Owner().scale;
    startEffect_->PlayEffect();
}

// The piece has landed, so its trail ends.
void PieceToBoardAnimation::PlayImpactEffect() {
    if (flyingPiece_) flyingPiece_->SetActive(false);
    for (Particles* const trail : startEffect_->Owner().FindAllBelow<Particles>()) trail->Stop();
    impactEffect_->PlayEffect();
    Owner().Call("Play");  // plays its sound
}

// Durations depend on the column, so that pieces that start together land one after another.
float PieceToBoardAnimation::CalculateDurationFromLeft(Coord endPosition) const {
    constexpr int lastColumn = 11;
    return baseDuration_ + durationPerTile_ * float(lastColumn - endPosition.x);
}

float PieceToBoardAnimation::CalculateDurationFromRight(Coord endPosition) const {
    return baseDuration_ + durationPerTile_ * float(endPosition.x);
}

// ---------------------------------------------------------------- the flights
namespace {
// Creates the effect at the board's scale, but below `root`. Its trail stays where the piece
// has been.
PieceToBoardAnimation& CreateFlyEffect(const char* path, IVisualGameboardFacade& visuals,
                                       Node& root) {
    auto& effect = Assets::Create<PieceToBoardAnimation>(path, *visuals.VisualBoard());
    effect.Owner().SetParent(root, KeepWorldTransform::Yes);
    effect.Owner().SetLayerRecursively(root.layer);
    for (Particles* const particles : effect.Owner().FindAllBelow<Particles>())
        particles->space = visuals.VisualBoard();
    return effect;
}

// Null if the piece isn't known.
Ref<Node> AddPiece(IVisualGameboardFacade& visuals, const std::string& pieceId,
                   const PieceToBoardAnimation& effect) {
    VisualPiece* const piece = visuals.CreateVisualPieceInstance(pieceId);
    if (!piece) return {};
    piece->Owner().SetParent(effect.Owner());
    piece->Owner().SetLayerRecursively(effect.Owner().layer);
    return piece->Owner();
}

// This works across views, because they're all at the same place in the world, at different depths.
Vector3 GetCellPosition(const IVisualGameboardFacade& visuals, const Node& root, Coord cell) {
    const auto& mapping = dynamic_cast<const IGameBoardInputMapping&>(visuals);
    Vector3 place = root.WorldMatrix().Inverse()(mapping.CoordToWorldPos(cell));
    place.z = 0;
    return place;
}

QuadraticMidPointBezier PathBetween(Vector3 start, Vector3 end, float weight) {
    QuadraticMidPointBezier path;
    path.startPoint = start;
    path.endPoint = end;
    path.SetIntermediateMidPointWithDirection(weight, {0, 1, 0});
    return path;
}

// The copy that has flown in covers the cell until the burst of the replaced piece has nearly faded
// (content/GameBoard/Effects/Burst.json).
Routine ShowImpact(Ref<PieceToBoardAnimation> effect, Ref<Node> landed) {
    effect->PlayImpactEffect();
    co_yield FiberHelper::Wait(0.2f);
    if (landed) landed->SetActive(false);
    co_yield FiberHelper::Wait(0.3f);
    if (effect) effect->Owner().Destroy();
}

// Ends when the piece arrives. The effect then stays a little longer, but not if the flight is
// cut short.
Routine FlyToBoard(Ref<PieceToBoardAnimation> effect, QuadraticMidPointBezier path, float duration,
                   Ref<Node> landed) {
    const auto hasArrived = std::make_shared<bool>();
    co_yield OnExit([effect, hasArrived] {
        if (effect && !*hasArrived) effect->Owner().Destroy();
    });
    effect->Owner().position = path.startPoint;
    effect->Initialize();
    const auto show = [&effect, &path](float progress) {
        effect->Owner().position = TransformMoveUtility::QuadraticBezierInterpolation(
            effect->EvaluatePosition(progress), path);
        effect->Scale(progress);
    };
    for (float time = 0; effect && time <= duration; time += BoardTime::DeltaTime()) {
        show(time / duration);
        co_yield NextStep;
    }
    if (!effect) co_return;
    *hasArrived = true;
    show(1);
    FiberCtrl::Pool().Run(ShowImpact(effect, landed), StepOnce::Yes);
}
}  // namespace

Routine PreGameBoosterPlacementAnimation::Animate(Coord endPosition) {
    if (!root_) return {};
    auto& effect =
        CreateFlyEffect("LevelPlaying/Effects/PreGameBoosterFlyEffect", visuals_, *root_);
    const Ref<Node> piece = AddPiece(visuals_, pieceId_, effect);
    const Vector3 end = GetCellPosition(visuals_, *root_, endPosition);
    const Vector3 start{end.x, root_->GetRectangle().Size().y - 5, end.z};
    return FlyToBoard(effect, PathBetween(start, end, 0.5f),
                      effect.CalculateDurationFromLeft(endPosition), piece);
}

Routine WinStreakPlacementAnimation::Animate(Coord endPosition) {
    co_yield FiberHelper::Wait(delay_);
    if (root_ && startPos_) co_yield Fly(endPosition);
}

Routine WinStreakPlacementAnimation::Fly(Coord endPosition) const {
    auto& effect = CreateFlyEffect("WinStreak/WinStreakRewardFlyEffect", visuals_, *root_);
    const Ref<Node> piece = AddPiece(visuals_, pieceId_, effect);
    const Vector3 start = root_->WorldMatrix().Inverse()(startPos_->WorldPosition());
    return FlyToBoard(effect,
                      PathBetween(start, GetCellPosition(visuals_, *root_, endPosition), 0.3f),
                      effect.CalculateDurationFromLeft(endPosition), piece);
}

Routine AftermathBoosterPlacementAnimation::Animate(Coord endPosition) {
    if (!root_ || !startPos_) return {};
    auto& effect =
        CreateFlyEffect("LevelPlaying/Effects/AftermathBoosterFlyEffect", visuals_, *root_);
    const Vector3 start = root_->WorldMatrix().Inverse()(startPos_->WorldPosition());
    const Vector3 end = GetCellPosition(visuals_, *root_, endPosition);
    return FlyToBoard(effect, PathBetween(start, end, 0.1f),
                      effect.CalculateDurationFromRight(endPosition), {});
}

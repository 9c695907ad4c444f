#include "RewardMoveEffects.h"

#include "LandingSound.h"
#include "RewardEffectsUtility.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/groups.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/find_original.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/flights/ViewCoordinates.h"
#include "ui/toolkit/AutoDestroyWithDurationSetter.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>

namespace {
void DestroyAfter(Node& node, float seconds) {
    node.Add<AutoDestroyWithDurationSetter>().SetDestroyTime(seconds);
}

// The particles stay where they were emitted, although the emitter flies with the icon.
void StartTrail(const Ref<Particles>& trail, const Node& flying, float delay) {
    if (!trail) return;
    trail->space = flying.Parent();
    trail->delay = delay;
    trail->Play();
}

// Plays the icon's sound at the end.
Routine FlyAndPlaySound(Ref<Node> flying, std::vector<Routine> routines) {
    co_yield FiberHelper::RunParallel(std::move(routines));
    if (auto* const sound = flying ? flying->Find<LandingSound>() : nullptr) sound->Land();
}
}  // namespace

// ---------------------------------------------------------------- icons that change their size
void SizableMoveEffect::Members(MemberList& m) {
    m("duration", duration_);
    m("moveCurve", moveCurve_);
    m("scaleCurve", scaleCurve_);
    m("particles", particles_);
}

Routine SizableMoveEffect::Move(Vector3 start, Vector3 end, float delay, bool reverse) {
    return MoveAlong(RewardEffectsUtility::MoveToUsingQuadraticBezier(
                         Owner(), start, end, moveCurve_, FinalDuration(), delay, reverse),
                     delay);
}

Routine SizableMoveEffect::Move(Vector3 start, Ref<Node> end, float delay, bool reverse) {
    return MoveAlong(
        RewardEffectsUtility::MoveTowardsUsingQuadraticBezier(
            Owner(), start, std::move(end), moveCurve_, FinalDuration(), delay, reverse),
        delay);
}

Routine SizableMoveEffect::MoveAlong(Routine flight, float delay) {
    StartTrail(particles_, Owner(), delay);
    std::vector<Routine> routines = FlightAnimations(delay);
    routines.insert(routines.begin(), std::move(flight));
    return FlyAndPlaySound(Owner(), std::move(routines));
}

std::vector<Routine> SizableMoveEffect::FlightAnimations(float delay) {
    return {FiberAnimation::LocalScaleAnimation(Owner(), scaleCurve_, FinalDuration() + delay,
                                                towardsScaleModifier_)};
}

void SizableMoveEffect::CopyIconSizeFromRectSize(Vector2 size) {
    Shown().GetRectangle().SetSize(size);
}

// Uses the target's larger side.
void SizableMoveEffect::CalculateTowardsScaleModifier(Vector2 sizeFrom, Vector2 sizeTo) {
    const int side = sizeTo.x > sizeTo.y ? 0 : 1;
    towardsScaleModifier_ = sizeTo[side] / sizeFrom[side];
}

void SizableMoveEffect::DisableAndDestroy() {
    Shown().SetActive(false);
    if (particles_) particles_->Stop();
    DestroyAfter(Owner(), 1);
}

// ---------------------------------------------------------------- any item
void GameItemCollectionMoveEffect::Members(MemberList& m) {
    m("widget", widget_);
    SizableMoveEffect::Members(m);
}

Node& GameItemCollectionMoveEffect::Shown() const { return widget_->Owner(); }

void GameItemCollectionMoveEffect::SetGameItem(GameItemId gameItem) {
    widget_->SetItem(std::move(gameItem));
}

// ---------------------------------------------------------------- with a badge
void IconCollectionMoveEffect::Members(MemberList& m) {
    m("icon", icon_);
    m("unlimitedImage", unlimitedImage_);
    GameItemCollectionMoveEffect::Members(m);
}

Node& IconCollectionMoveEffect::Shown() const { return icon_->Owner(); }

void IconCollectionMoveEffect::SetUnlimitedState(bool isUnlimited) {
    if (unlimitedImage_) unlimitedImage_->SetActive(isUnlimited);
}

void IconCollectionMoveEffectWithFade::Members(MemberList& m) {
    m("alphaFade", alphaFade_);
    m("alphaDelayPercentage", alphaDelayPercentage_, Between(0, 1));
    IconCollectionMoveEffect::Members(m);
}

static Routine FadeLater(Ref<CanvasGroup> icon, float delay, float duration, Curve curve) {
    co_yield FiberHelper::Wait(delay);
    if (icon) co_yield UIFadeUtility::FadeCanvasGroup(icon, 1, 0, duration, std::move(curve));
}

std::vector<Routine> IconCollectionMoveEffectWithFade::FlightAnimations(float delay) {
    auto changes = IconCollectionMoveEffect::FlightAnimations(delay);
    const float before = FinalDuration() * alphaDelayPercentage_;
    changes.push_back(FadeLater(*icon_, before + delay, FinalDuration() - before, alphaFade_));
    return changes;
}

// ---------------------------------------------------------------- items of the inventory
void InventoryItemMoveEffect::Members(MemberList& m) {
    m("item", item_);
    m("duration", duration_);
    m("curve", curve_);
}

Routine InventoryItemMoveEffect::Move(Vector3 start, Vector3 end, float delay, bool) {
    return FlyAndPlaySound(Owner(), {RewardEffectsUtility::MoveToUsingQuadraticBezier(
                                        Owner(), start, end, curve_, duration_, delay, false)});
}

// Flies to where the target is now.
Routine InventoryItemMoveEffect::Move(Vector3 start, Ref<Node> end, float delay, bool reverse) {
    return Move(start, ViewCoordinates::WorldPositionOn(*Owner().Parent(), *end), delay, reverse);
}

void InventoryItemMoveEffect::DisableAndDestroy() { DestroyAfter(Owner(), 0); }

// ---------------------------------------------------------------- spinning ones
void RotatingInventoryItemMoveEffect::Members(MemberList& m) {
    m("item", item_);
    m("duration", duration_);
    m("moveCurve", moveCurve_);
    m("scaleCurve", scaleCurve_);
    m("rotationSpeedCurve", rotationSpeedCurve_);
    m("rotatingPivot", rotatingPivot_);
    m("rotationDirection", rotationDirection_);
    m("trail", trail_);
}

Routine RotatingInventoryItemMoveEffect::Move(Vector3 start, Vector3 end, float delay,
                                              bool reverse) {
    return MoveAlong(RewardEffectsUtility::MoveToUsingQuadraticBezier(
                         Owner(), start, end, moveCurve_, duration_, delay, reverse),
                     delay);
}

Routine RotatingInventoryItemMoveEffect::Move(Vector3 start, Ref<Node> end, float delay,
                                              bool reverse) {
    return MoveAlong(RewardEffectsUtility::MoveTowardsUsingQuadraticBezier(
                         Owner(), start, std::move(end), moveCurve_, duration_, delay, reverse),
                     delay);
}

static Routine Spin(Ref<Node> pivot, Vector3 degrees, Curve speed, float duration) {
    for (float elapsed = 0; elapsed < duration && pivot; elapsed += frameClock.step) {
        const Vector3 step = degrees * (speed(elapsed / duration) * frameClock.step);
        pivot->rotation = pivot->rotation * Quaternion::FromAngles(step);
        co_yield NextStep;
    }
}

Routine RotatingInventoryItemMoveEffect::MoveAlong(Routine flight, float delay) {
    rotatingPivot_->SetActive(true);
    StartTrail(trail_, Owner(), delay);
    const float whole = duration_ + delay;
    return FlyAndPlaySound(
        Owner(),
        {std::move(flight), FiberAnimation::LocalScaleAnimation(Owner(), scaleCurve_, whole),
         Spin(rotatingPivot_, rotationDirection_, rotationSpeedCurve_, whole)});
}

void RotatingInventoryItemMoveEffect::DisableAndDestroy() {
    rotatingPivot_->SetActive(false);
    if (trail_) trail_->Stop();
    DestroyAfter(Owner(), 1);
}

// ---------------------------------------------------------------- the table
bool FromText(std::string_view path, RewardEffectsDatabaseLink& link, MemberList& list) {
    link.path = path;
    link.database = path.empty()
                        ? nullptr
                        : Templates::Current().FindData<RewardEffectsDatabase>(link.path, list);
    return true;  // errors have already been reported
}

void RewardEffectsDatabase::Members(MemberList& m) {
    m("moveEffects", moveEffects);
    m("database", fallback);
}

const TemplatePath* RewardEffectsDatabase::GetMoveEffectTemplate(
    std::string_view effectId, const std::type_info* exactClass) const {
    const auto fits = [&](const TemplatePath& path) {
        const Node* const original = FindOriginal(path);
        const auto* const effect = original ? original->Find<RewardMoveEffect>() : nullptr;
        return effect && effect->EffectId() == effectId &&
               (!exactClass || typeid(*effect) == *exactClass);
    };
    const auto found = std::ranges::find_if(moveEffects, fits);
    if (found != moveEffects.end()) return &*found;
    return fallback.database ? fallback.database->GetMoveEffectTemplate(effectId, exactClass)
                             : nullptr;
}

RewardMoveEffect* RewardEffectsDatabase::Create(std::string_view effectId,
                                                const std::type_info* exactClass,
                                                Node& parent) const {
    const TemplatePath* const path = GetMoveEffectTemplate(effectId, exactClass);
    return path ? path->Copy(parent)->Find<RewardMoveEffect>() : nullptr;
}

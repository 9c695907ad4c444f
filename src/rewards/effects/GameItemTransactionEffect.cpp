/*
 * Flies an icon from its place in the reward to the counter of its item and lets the number rise
 * as it arrives. AnimateLogic prepares the node and then runs Travel and Count side by side: one
 * moves the icon, the other changes the target's amount. Both have to finish before effectEnded is
 * called, and the node is destroyed when the routine exits. The database at the end selects the
 * template for an item.
 */
#include "GameItemTransactionEffect.h"

#include "IRewardEffectTransformInfo.h"
#include "LandingSound.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/canvas.h"
#include "engine/motion/particles.h"
#include "engine/node/checking_content.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "mainflow/IRewardWidget.h"
#include "ui/flights/ViewCoordinates.h"

#include <algorithm>
#include <cmath>

void GameItemTransactionEffect::Members(MemberList& m) {
    m("widget", widget);
    m("movementCurve", movementCurve);
    m("offsetCurve", offsetCurve);
    if (offsetCurve.Empty() && isCheckingContent) m.ReportError("an \"offsetCurve\" expected");
    m("valueCurve", valueCurve);
}

// ---------------------------------------------------------------- the flight
namespace {
// The flight from one element to another, in units of the icon's canvas.
struct ItemFlight {
    Ref<GameItemTransactionEffect> effect;
    Rect from, to;

    // Measured anew for each step, because the target may move during the flight. If the target is
    // gone, the icon heads for its last known area.
    void FollowTarget() {
        const auto& target = effect->data.target;
        if (target)
            to = ViewCoordinates::AreaOn(*effect->Owner().Parent(), target->RectTransform());
    }

    // The path is most curved if it leads straight up, down or sideways.
    Vector2 PositionAt(float part) const {
        const Vector2 way = to.Middle() - from.Middle();
        const float length = Length(way);
        // Start and end coincide, so there is no direction to divide by.
        if (length <= 1e-5f) return from.Middle();
        const Vector2 direction = way / length;
        // A flight of 100 units to the right bends by up to 25 units where offsetCurve is 1, at a
        // right angle to the way. On an exact diagonal, the factor falls from 1 to about 0.29,
        // which leaves about 7 units.
        const float bend = (1 - std::min(std::abs(direction.x), std::abs(direction.y))) * 0.25f *
                           length * effect->offsetCurve(part);
        return from.Middle() + way * part + Vector2{-direction.y, direction.x} * bend;
    }

    void ApplyProgress(float part) {
        FollowTarget();
        Node& node = effect->Owner();
        const Vector2 middle = node.Parent()->GetRectangle().Local().Middle();
        // The anchors are in the middle of the parent, so the position is given relative to that
        // point. The size isn't clamped, because movementCurve may go above 1.
        node.GetRectangle().Write({.anchorLow = {0.5f, 0.5f},
                                   .anchorHigh = {0.5f, 0.5f},
                                   .position = PositionAt(part) - middle,
                                   .difference = LerpNoClamp(from.Size(), to.Size(), part)});
    }
};

// Returns the whole counter, because icons land on a part of it.
const Node& CounterOf(const Node& target) {
    const auto* const counter = dynamic_cast<Component*>(target.FindAbove<IImpactEffect>());
    return counter ? counter->Owner() : target;
}

// Returns the widget that the item flies to, if any. The caller notifies the widget, because some,
// such as a bag, only appear for such items.
IRewardWidget* WidgetOf(const GameItemTransactionEffect& effect) {
    const auto& target = effect.data.target;
    return target ? target->RectTransform().FindAbove<IRewardWidget>() : nullptr;
}

Routine Travel(AnimationContext context, ItemFlight flight) {
    const Ref<GameItemTransactionEffect> effect = flight.effect;
    if (auto* const widget = WidgetOf(*effect))
        widget->VisualItemWillMoveToCollectPosition(effect->Owner());
    // The lambda keeps its own copy of the flight and updates the target area in it from step to
    // step.
    co_yield AnimateCurve(context, 0, effect->movementCurve,
                          [flight](float part) mutable { flight.ApplyProgress(part); });
    // The effect may have been destroyed during the animation.
    if (!effect) co_return;
    if (auto* const widget = WidgetOf(*effect))
        widget->VisualItemHasMovedToPosition(effect->Owner());
    // Hides only the item, because Count may still need the effect and the trail can run out.
    effect->widget->Owner().SetActive(false);
    if (auto* const trail = effect->Owner().FindBelow<Particles>()) trail->Stop();
    if (const auto& target = effect->data.target)
        PlayLandingEffects(CounterOf(target->RectTransform()));
}

Routine Count(Ref<GameItemTransactionEffect> effect) {
    // The number starts to rise after 90% of the flight time.
    co_yield FiberHelper::Wait(0.9f * effect->movementCurve.Duration());
    // Works on a copy of the data, so counting no longer depends on the effect's node.
    co_yield FiberAnimation::Animate(0, effect->valueCurve, [data = effect->data](float part) {
        // Clamped, so that a curve above 1 can't push the number past the end value. Fractions are
        // cut off: from 10 to 13, half of the curve shows 11, and 13 appears only at 1.
        const auto added = float(data.endValue - data.startValue) * std::clamp(part, 0.0f, 1.0f);
        if (data.target) data.target->SetAmount(data.startValue + int(added));
    });
}
}  // namespace

Routine GameItemTransactionEffectLogic::AnimateLogic(AnimationContext context,
                                                     Ref<GameItemTransactionEffect> effect) {
    co_yield OnExit([node = context.target] {
        if (node) node->Destroy();
    });
    Node& node = effect->Owner();
    const GameItemTransactionData& data = effect->data;
    node.SetLayerRecursively(node.Parent()->layer);
    if (auto* const canvas = node.Find<Canvas>()) canvas->order = data.sorting;
    effect->widget->SetItem(data.itemId);

    const Rect start = ViewCoordinates::AreaOn(*node.Parent(), *data.spawnLocation);
    // The flight ends where it starts until a target is found, so without one the icon stays in
    // place.
    ItemFlight flight{effect, start, start};
    for (Particles* const trail : node.FindAllBelow<Particles>()) {
        // The particles live in the parent's space, so those already emitted stay behind as a
        // trail.
        trail->space = node.Parent();
        trail->Play();
    }
    // Puts the icon at its start before the animation takes its first step.
    flight.ApplyProgress(0);
    co_yield FiberHelper::RunParallel({Travel(context, flight), Count(effect)});
    if (data.effectEnded) data.effectEnded();
}

// ---------------------------------------------------------------- templates
void RewardTransactionEffectInfo::Members(MemberList& m) {
    m("gameItemId", gameItemId);
    m("effect", effect);
}

void RewardTransactionEffectDatabase::Members(MemberList& m) {
    m("effects", effects);
    m("defaultEffect", defaultEffect);
}

const TemplatePath* RewardTransactionEffectDatabase::TryGetEffect(
    const GameItemId& gameItemId) const {
    const auto info =
        std::ranges::find(effects, gameItemId, &RewardTransactionEffectInfo::gameItemId);
    // An entry with an empty template also beats the default, which keeps that single item from
    // flying. The returned pointer refers to the database's own data.
    const TemplatePath& effect = info == effects.end() ? defaultEffect : info->effect;
    return effect ? &effect : nullptr;
}

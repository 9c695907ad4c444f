/*
 * Plays the spending of a currency: icons fly from its counter to a target while the counter runs
 * down. Run finds the counter, works out both ends of the count, and then runs the flights and the
 * countdown in parallel. widget_ and flying_ record what is still unfinished, and Leave uses them
 * to clean up when the flow is cut short.
 */
#include "SpendItemAnimationFlow.h"

#include "RewardMoveEffect.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryIdConverter.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/effects/IRewardEffectTransformInfo.h"
#include "ui/flights/ViewCoordinates.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>
#include <cmath>

static InventoryWidget* FindWidgetIn(const Ref<IView>& view, std::string_view currencyId) {
    if (view)
        for (InventoryWidget* const widget : view->Root().FindAllBelow<InventoryWidget>())
            if (widget->SupportsId(currencyId)) return widget;
    return nullptr;
}

// Prefers a counter in the target view, then takes the first match from the top of the view stack
// down. Null if no view has one.
InventoryWidget* SpendItemAnimationFlow::FindWidget() const {
    InventoryWidget* widget = FindWidgetIn(animation_.targetView, animation_.currencyId);
    for (const Ref<IView>& view : services_.viewStack.ViewsFromTop())
        if (!widget) widget = FindWidgetIn(view, animation_.currencyId);
    return widget;
}

SpendItemAnimationFlow::Count SpendItemAnimationFlow::GetCount() const {
    const int held = services_.inventory.GetAmount(
        InventoryIdConverter::GameItemToInventory(animation_.currencyId));
    // The reward is left out of both numbers, so the counter shows the cost alone. With 90 held
    // after paying 30 and receiving 20, it runs from 100 to 70.
    const int end = (animation_.alreadyAppliedToInventory ? held : held - animation_.cost) -
                    animation_.currencyReward;
    return {end + animation_.cost, end};
}

// ---------------------------------------------------------------- icons and the number
static Routine Fly(Ref<RewardMoveEffect> icon, Vector3 start, Ref<Node> target, float delay) {
    co_yield icon->Move(start, std::move(target), delay, false);
    // The icon may have been destroyed during the flight.
    if (icon) icon->DisableAndDestroy();
}

std::vector<Routine> SpendItemAnimationFlow::CreateFlights(int count) {
    std::vector<Routine> flights;
    // Without a target no icons fly, but the number still counts down.
    if (!animation_.targetView || !animation_.targetTransform) return flights;
    Node& view = animation_.targetView->Root();
    const std::string effectId = InventoryIdConverter::GameItemToInventory(animation_.currencyId);
    const Vector3 start = ViewCoordinates::WorldPositionOn(view, widget_->CollectPosition());
    for (int i = 0; i < count; ++i) {
        RewardMoveEffect* const icon =
            services_.assets.GetRewardEffectsDatabase().CreateMoveEffect(effectId, view);
        // All icons share one effect id, so if one is missing, the others are too.
        if (!icon) break;
        icon->Owner().SetLayerRecursively(animation_.targetTransform->layer);
        icon->Owner().scale = {0.5f, 0.5f, 0.5f};
        flying_.emplace_back(icon);
        // Icons leave 0.1 seconds apart, the fifth one after 0.4 seconds.
        flights.push_back(Fly(icon, start, animation_.targetTransform, 0.1f * float(i)));
    }
    return flights;
}

Routine SpendItemAnimationFlow::CountDown(Ref<InventoryWidget> widget, Count count,
                                          float duration) {
    co_yield FiberHelper::Wait(0.1f);
    co_yield FiberAnimation::Animate(duration, [=](float part) {
        const float shown = LerpNoClamp(float(count.start), float(count.end), part);
        // The counter can disappear while the animation runs, so it is checked at each step.
        if (widget) widget->SetAmount(int(std::nearbyint(shown)));
    });
    if (auto* const impact = widget ? widget->GetNode().Find<IImpactEffect>() : nullptr)
        impact->TriggerImpactEffect();
}

// ---------------------------------------------------------------- the flow
Routine SpendItemAnimationFlow::Run() {
    const auto self = shared_from_this();
    services_.events.SpendItemAnimationFlowStarted.Raise();
    // Set up before the first early return, so that the end event also follows when no counter is
    // found.
    co_yield OnExit([self] { self->Leave(); });
    widget_ = FindWidget();
    if (!widget_) co_return;

    const Count count = GetCount();
    // One icon per unit spent, at most five: a cost of 2 gives 2 icons, a cost of 30 gives 5.
    const int icons = std::min(std::abs(count.end - count.start), 5);
    widget_->SetAmount(count.start);
    std::vector<Routine> routines = CreateFlights(icons);
    routines.push_back(CountDown(widget_, count, 0.1f * float(icons)));
    co_yield FiberHelper::RunParallel(std::move(routines));

    // Landed icons are already removing themselves. Leave would destroy them at once and cut off
    // their particles.
    flying_.clear();
    if (!widget_) co_return;
    widget_->SetAmount(count.end);
    widget_->SetIgnoreUpdates(animation_.blockWidget);
    // Tells Leave that nothing is left to restore, so it keeps the final number and the blocked
    // state.
    widget_ = {};
}

// If the flow was cut short, removes the flying icons and shows the real amount.
void SpendItemAnimationFlow::Leave() {
    for (const Ref<RewardMoveEffect>& icon : flying_)
        if (icon) icon->Owner().Destroy();
    if (widget_) {
        widget_->SetIgnoreUpdates(false);
        widget_->SetAmount(services_.inventory.GetAmount(widget_->Item()));
    }
    services_.events.SpendItemAnimationFlowEnded.Raise();
}

#include "RewardsFromGridToWidgetsFlow.h"

#include "IRewardEffectTransformInfo.h"
#include "LandingSound.h"
#include "RewardMoveEffects.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/items/InventoryKey.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"

#include <cmath>

// Keeps the first view, even if others are passed later.
void RewardsFromGridToWidgetsFlow::Bind(IViewWithLayoutGrids& view) {
    if (view_) return;
    view_ = view.GetNode();
    for (IRewardWidget* const widget : view.FindRewardWidgets()) widgets_.emplace_back(widget);
}

IRewardWidget* RewardsFromGridToWidgetsFlow::FindWidget(std::string_view itemId) const {
    for (const Ref<IRewardWidget>& widget : widgets_)
        if (widget && widget->SupportsId(itemId)) return widget.Get();
    return nullptr;
}

void RewardsFromGridToWidgetsFlow::SetRewardAmountsToPreRewards(IViewWithLayoutGrids& view) {
    Bind(view);
    const auto reminders = type_.all(services_.visualReminders);
    for (const Ref<IRewardWidget>& widget : widgets_)
        for (const auto& reminder : reminders)
            if (widget && widget->SupportsId(reminder->ItemId()))
                widget->SetAmount(reminder->Item().startAmount);
}

// ---------------------------------------------------------------- all rewards
Routine RewardsFromGridToWidgetsFlow::AnimateVisualRewards(IViewWithLayoutGrids& view,
                                                           float delayPerItemType,
                                                           float overrideDuration,
                                                           bool useFadeEffects) {
    Flight common;
    common.overrideDuration = overrideDuration;
    common.useFadeEffects = useFadeEffects;
    return Animate(shared_from_this(), &view, common, delayPerItemType);
}

static constexpr float secondsBetweenIcons = 0.1f;

// If an item is there twice, the second reward waits until all icons of the first one have left.
Routine RewardsFromGridToWidgetsFlow::Animate(std::shared_ptr<RewardsFromGridToWidgetsFlow> flow,
                                              IViewWithLayoutGrids* view, Flight flight,
                                              float delayPerItemType) {
    constexpr float secondsOfAllIcons =
        secondsBetweenIcons * AmountToSpawnModifierMaxClamp::maxAmount;
    std::vector<std::string> flown;
    co_yield OnExit([flow] { flow->flights_.Terminate(); });
    flow->Bind(*view);
    while (const auto reminder = flow->type_.claimNext(flow->services_.visualReminders)) {
        flight.itemId = reminder->ItemId();
        flight.item = reminder->Item();
        flight.widget = flow->FindWidget(flight.itemId);
        Node* const element = view->FindAndRemoveGridElementById(flight.itemId);
        if (!element || !flight.widget) continue;
        flight.continuesCount = Contains(flown, flight.itemId);
        if (flight.continuesCount) flight.delay += secondsOfAllIcons;
        flown.push_back(flight.itemId);
        flow->ReadStart(flight, *element);
        flow->flights_.Run(flow->AnimateRewards(flight));
        element->Destroy();
        flight.delay += delayPerItemType;
    }
    while (!flow->flights_.IsDone()) {
        flow->flights_.Step();
        co_yield NextStep;
    }
}

void RewardsFromGridToWidgetsFlow::ReadStart(Flight& flight, Node& element) const {
    auto* const info = element.Find<IRewardEffectTransformInfo>();
    const Node& start = info ? info->FocusPoint() : element;
    flight.from = start.WorldPosition();
    flight.size = info ? info->GetRectSizeToCopy() : Vector2();
    flight.scale = info ? start.WorldScale().x / view_->WorldScale().x : 1;
}

// ---------------------------------------------------------------- all icons of one reward
Routine RewardsFromGridToWidgetsFlow::AnimateRewards(Flight flight) const {
    const auto [given, start, end] = flight.item;
    const auto hasLanded = std::make_shared<bool>();
    const auto flying = std::make_shared<std::vector<Ref<RewardMoveEffect>>>();
    const IGameItemAmountGetter& held = services_.held;
    co_yield OnExit([=, &held, id = given.id, end = end, widget = flight.widget] {
        if (*hasLanded) return;
        for (const auto& effect : *flying)
            if (effect) effect->Owner().Destroy();
        if (widget) widget->SetAmount(held.TryGetAmount(id).value_or(end));
    });

    const bool isUnlimited = IsUnlimited(services_.unlimitedItems, flight.itemId);
    const int count = services_.amountToSpawn.ModifyAmountOf(flight.itemId, std::abs(end - start));
    const int step = count > 0 ? int(std::ceil(float(end - start) / float(count))) : 0;
    if (!flight.continuesCount) flight.widget->SetAmount(start);
    std::vector<Routine> flights;
    for (int k = 0; k < count; ++k) {
        RewardMoveEffect* const effect = CreateEffect(flight);
        if (!effect) break;
        flying->emplace_back(effect);
        effect->SetUnlimitedState(isUnlimited);
        const int landingAmount = end < start ? start : std::min(start + (k + 1) * step, end);
        flights.push_back(AnimateEffect(
            effect, flight, flight.delay + secondsBetweenIcons * float(k), landingAmount));
    }
    co_yield FiberHelper::RunParallel(std::move(flights));
    *hasLanded = true;
    if (flight.widget) flight.widget->SetAmount(end);
}

static GameItemCollectionMoveEffect* WithItem(GameItemCollectionMoveEffect* effect,
                                              const GameItemId& item) {
    if (effect) effect->SetGameItem(item);
    return effect;
}

// Uses the item's own template if there is one. Icons of other inventory items change from the size
// of the grid element to that of the counter, if these are defined.
RewardMoveEffect* RewardsFromGridToWidgetsFlow::CreateEffect(const Flight& flight) const {
    if (!view_) return nullptr;
    Node& view = *view_;
    if (RewardMoveEffect* const own = services_.effects.CreateMoveEffect(flight.itemId, view))
        return own;

    const GameItemId item = ItemOfKey(flight.itemId);
    if (item.domain != "Inventory")
        return WithItem(services_.effects.CreateMoveEffectOfType<GameItemCollectionMoveEffect>(
                            GameItemCollectionMoveEffect::id, view),
                        item);
    auto* const effect =
        WithItem(flight.useFadeEffects
                     ? services_.effects.CreateMoveEffectOfType<IconCollectionMoveEffectWithFade>(
                           IconCollectionMoveEffectWithFade::id, view)
                     : services_.effects.CreateMoveEffectOfType<IconCollectionMoveEffect>(
                           IconCollectionMoveEffect::id, view),
                 item);
    if (!effect) return nullptr;
    effect->OverrideDuration(flight.overrideDuration);
    if (flight.size == Vector2()) return effect;
    effect->CopyIconSizeFromRectSize(flight.size);
    if (const auto* const goal = flight.widget->GetNode().Find<IRewardEffectTransformInfo>())
        effect->CalculateTowardsScaleModifier(flight.size, goal->GetRectSizeToCopy());
    return effect;
}

// ---------------------------------------------------------------- one icon
Routine RewardsFromGridToWidgetsFlow::AnimateEffect(Ref<RewardMoveEffect> effect, Flight flight,
                                                    float delay, int landingAmount) {
    const Ref<IRewardWidget> widget = flight.widget;
    Node& icon = effect->Owner();
    icon.SetLayerRecursively(icon.Parent()->layer);
    icon.scale = icon.scale * flight.scale;
    widget->VisualItemWillMoveToCollectPosition(icon);
    co_yield effect->Move(flight.from, widget->CollectPosition(), delay, false);
    if (widget) {
        if (effect) widget->VisualItemHasMovedToPosition(effect->Owner());
        PlayLandingEffects(widget->GetNode());
        widget->SetAmount(landingAmount);
    }
    if (effect) effect->DisableAndDestroy();
}

// ---------------------------------------------------------------- the module
std::shared_ptr<IRewardsFromGridToWidgetsFlow> LayoutGridRewardFlowsFactory::Create(
    VisualRewardReminderType type) {
    const auto& effects = Templates::Current().GetData<RewardEffectsDatabase>(effectsPath);
    return std::make_shared<RewardsFromGridToWidgetsFlow>(
        RewardsFromGridToWidgetsFlow::Services{visualReminders_, unlimitedItems_, ownedAmounts_,
                                               effects, amountToSpawn_},
        type);
}

LayoutGridRewardFlowsSystem::LayoutGridRewardFlowsSystem(IVisualReminders& visualReminders,
                                                         IUnlimitedItemsService& unlimitedItems,
                                                         IGameItemAmountGetter& held)
    : layoutGridRewardFlowsFactory(visualReminders, unlimitedItems, held,
                                   amountToSpawnModifierRegistry),
      forUnlimitedItems_(unlimitedItems) {
    amountToSpawnModifierRegistry.RegisterDefault(maxClamp_);
    amountToSpawnModifierRegistry.Register(forUnlimitedItems_);
}

/*
 * Brings icons into the cells of a grid and takes them out, either with a short pop or with a
 * flying effect made from flight_. The flying icon stands in for the cell's element, which is
 * hidden meanwhile and shown again on arrival in a grid. Nodes can be destroyed during a wait, so
 * the routines hold them as Ref and test them before they dereference them afterwards.
 */
#include "LayoutGridCellAnimations.h"

#include "IRewardEffectTransformInfo.h"
#include "LandingSound.h"
#include "RewardMoveEffects.h"
#include "economy/items/InventoryKey.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/layout.h"
#include "ui/flights/ViewCoordinates.h"

// ---------------------------------------------------------------- without a flight
Routine ScaleIntoGridAnimation::Animate(std::shared_ptr<const LayoutGridCell> cell) {
    const Ref<Node> element = cell->element;
    if (!element) co_return;
    element->position = cell->position;
    // With a scale of 1 the element grows from 0 to 1.1 in 0.2 s and settles at 1 in another 0.2
    // s.
    const Vector3 size = element->scale, larger = size * 1.1f;
    const Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    co_yield FiberAnimation::ScaleTransform(element, {}, larger, curve, 0.2f);
    co_yield FiberAnimation::ScaleTransform(element, larger, size, curve, 0.2f);
    if (element) element->scale = size;
}

// ---------------------------------------------------------------- flights
namespace {
IRewardEffectTransformInfo* InfoOf(const Ref<Node>& node) {
    return node ? node->Find<IRewardEffectTransformInfo>() : nullptr;
}

// Adds the effect to flight.other, or to its focus point, so that it's drawn in front.
template <class T> T* CreateEffect(const GridFlight& flight, std::string_view id) {
    if (!flight.other) return nullptr;
    IRewardEffectTransformInfo* const info = InfoOf(flight.other);
    Node& parent = info ? info->FocusPoint() : *flight.other;
    T* const effect = flight.rewardEffects.CreateMoveEffectOfType<T>(id, parent);
    if (!effect) return nullptr;
    effect->Owner().SetLayerRecursively(parent.layer);
    effect->OverrideDuration(flight.overrideDuration);
    return effect;
}

template <class T> SizableMoveEffect* CreateItem(const GridFlight& flight) {
    T* const effect = CreateEffect<T>(flight, T::id);
    if (effect) effect->SetGameItem(ItemOfKey(flight.collectionItemId));
    return effect;
}

SizableMoveEffect* CreateItem(const GridFlight& flight) {
    // The item's domain picks the class, and T::id then picks the entry of rewardEffects.
    return ItemOfKey(flight.collectionItemId).domain == "Inventory"
               ? CreateItem<IconCollectionMoveEffect>(flight)
               : CreateItem<GameItemCollectionMoveEffect>(flight);
}

// Lets the icon change from the size at the start to the size at the target, if these are defined.
void SetSizes(SizableMoveEffect& effect, const IRewardEffectTransformInfo* from,
              const IRewardEffectTransformInfo* to) {
    // Without a size at the start the effect keeps its own; without one at the target it isn't
    // scaled on the way.
    if (!from) return;
    effect.CopyIconSizeFromRectSize(from->GetRectSizeToCopy());
    if (to)
        effect.CalculateTowardsScaleModifier(from->GetRectSizeToCopy(), to->GetRectSizeToCopy());
}
}  // namespace

Routine IconToGridAnimation::Animate(std::shared_ptr<const LayoutGridCell> cell) {
    const Ref<Node> element = cell->element;
    if (!element) co_return;
    element->position = cell->position;
    Layout::Update(*element);  // hidden elements aren't laid out
    element->SetActive(false);
    // The element comes back even if no effect can be created or the routine is stopped in
    // mid-flight; otherwise the cell would stay empty.
    co_yield OnExit([element] {
        if (element) element->SetActive(true);
    });
    const Ref<SizableMoveEffect> effect = CreateItem(flight_);
    if (!effect) co_return;

    IRewardEffectTransformInfo *const from = InfoOf(flight_.other), *const to = InfoOf(element);
    SetSizes(*effect, from, to);
    const Ref<Node> goal = from && to ? to->FocusPoint() : *element;
    co_yield effect->Move(effect->Owner().WorldPosition(), goal, 0, flight_.reverseCurveDirection);
    if (element) element->SetActive(true);
    // For one step the element and the icon are both there, so that the cell doesn't look empty in
    // between.
    co_yield NextStep;
    if (effect) effect->DisableAndDestroy();
}

Routine IconFromGridAnimation::Animate(std::shared_ptr<const LayoutGridCell> cell) {
    const Ref<Node> element = cell->element;
    const Ref<SizableMoveEffect> effect = CreateItem<IconCollectionMoveEffect>(flight_);
    IRewardEffectTransformInfo* const from = InfoOf(element);
    if (effect) SetSizes(*effect, from, InfoOf(flight_.other));
    Vector3 start;
    // Positions differ between canvases, so the start is converted to that of the effect's parent.
    // This happens before the element is hidden.
    if (effect && element)
        start = ViewCoordinates::WorldPositionOn(*effect->Owner().Parent(),
                                                 from ? from->FocusPoint() : *element);
    // It stays hidden, with or without an effect: the reward has left the grid.
    if (element) element->SetActive(false);
    if (!effect) co_return;

    co_yield effect->Move(start, *effect->Owner().Parent(), flight_.delaySelf,
                          flight_.reverseCurveDirection);
    // The target may have been destroyed during the flight; then nothing reacts to the landing.
    if (flight_.other) PlayLandingEffects(*flight_.other);
    if (effect) effect->DisableAndDestroy();
}

/*
 * Keeps a row of item figures in step with the colours left in the piece's state. At the start,
 * the slots are filled in the order of the state; after a hit, slots whose colour is no longer
 * matched are hidden, and the rest shake together with the container. A refused tap causes the
 * same shake but leaves the slots alone. Shake and return to idle are separate fibers, both
 * stepped in OnUpdate.
 */
#include "VisualColoredItems.h"

#include "board/elements/ColoredItemsState.h"
#include "board/model/Cell.h"
#include "board/model/Piece.h"
#include "board/view/board/BoardEffect.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <ranges>

void VisualColoredItems::SkinPerColor::Members(MemberList& m) {
    m("color", color);
    m("skin", skin);
}

void VisualColoredItems::SkeldaPerItem::Members(MemberList& m) {
    m("itemSkelda", itemSkelda);
    m("effectPivot", effectPivot);
    m("idleAnimation", idleAnimation);
    m("hitAnimation", hitAnimation);
}

void VisualColoredItems::Members(MemberList& m) {
    m("hitEffectPrefab", hitEffect_);
    m("destroyEffectPrefab", destroyEffect_);
    m("containerSkelda", containerSkelda_);
    m("skins", skins_);
    m("items", items_);
    m("minShakeDuration", minShakeDuration_);
    m("idleAfterShakeTime", idleAfterShakeTime_);
    m("hitContainerAnimationName", hitContainerAnimationName_);
    m("idleContainerAnimationName", idleContainerAnimationName_);
}

void VisualColoredItems::OnInitialized() {
    state_ = GetPiece().GetState<ColoredItemsState>();
    // Without the state no signals are connected and the slots stay marked as not shown, so a
    // refused tap can shake the container alone.
    if (!state_) return;
    for (std::size_t i = 0; i < items_.size(); ++i) {
        // With 6 slots and 4 items, slots 0 to 3 are filled and 4 and 5 are switched off. Items
        // beyond the last slot get no figure.
        items_[i].isShown = i < state_->items.size();
        if (items_[i].isShown) Fill(items_[i], state_->items[i]);
        items_[i].itemSkelda->Owner().SetActive(items_[i].isShown);
    }
    WarnOfColourWithoutSkin();
    connections_.push_back(GetPiece().WasHit.Connect([this](const HitInfo&) { Hit(); }));
    connections_.push_back(GetPiece().Removed.Connect([this] {
        SpawnEffectInstance(GetVisualBoard(), destroyEffect_, Owner().position - Vector3(0, 0, 10));
    }));
}

void VisualColoredItems::OnUpdate() {
    shakeFiber_.Step();
    idleFiber_.Step();
}

// ---------------------------------------------------------------- items
const std::string* VisualColoredItems::FindSkin(MatchColors color) const {
    const auto skin = std::ranges::find(skins_, color, &SkinPerColor::color);
    return skin == skins_.end() ? nullptr : &skin->skin;
}

void VisualColoredItems::WarnOfColourWithoutSkin() const {
    const auto bare = std::ranges::find_if(state_->items, [this](MatchColors color) {
        return color != MatchColors::None && !FindSkin(color);
    });
    // Reports the first such colour and no others. Without a cell there is no place to name, so
    // nothing is logged.
    if (bare == state_->items.end() || !GetPiece().Cell()) return;
    Log::Warning(
        LogCategory{"Board"},
        "The \"{0}\" at {1} has no skin for colour {2}, so its items keep their default look",
        GetPiece().Definition().id, GetPiece().Cell()->coord.ToString(), int(*bare));
}

// If a colour has no skin, the item keeps its default look.
void VisualColoredItems::Fill(SkeldaPerItem& slot, MatchColors color) const {
    slot.color = color;
    if (const std::string* const skin = FindSkin(color)) slot.itemSkelda->SetSkin(*skin);
}

// If several items have the same colour, those in the last slots stay.
void VisualColoredItems::UpdateItems() {
    // A copy, because each slot takes its match out of it, so that one remaining item can't keep
    // two slots. With slots red, blue, red and the items red and blue left, slot 2 takes red, slot
    // 1 takes blue, and slot 0 finds nothing and is hidden.
    std::vector<MatchColors> left = state_->items;
    for (SkeldaPerItem& slot : std::views::reverse(items_)) {
        if (!slot.isShown) continue;
        const auto found = std::ranges::find(left, slot.color);
        if (found == left.end())
            HideItem(slot);
        else
            left.erase(found);
    }
}

void VisualColoredItems::HideItem(SkeldaPerItem& slot) {
    slot.isShown = false;
    slot.itemSkelda->Owner().SetActive(false);
    if (slot.color == MatchColors::None || !slot.effectPivot) return;
    // The pivot may sit deep inside the figure, so its world position is converted to the board's
    // own space, where effects are placed.
    const Vector3 at =
        GetVisualBoard().Owner().WorldMatrix().Inverse()(slot.effectPivot->WorldPosition());
    SpawnEffectInstance(GetVisualBoard(), hitEffect_, at - Vector3(0, 0, 1), {slot.color});
}

// ---------------------------------------------------------------- shakes
void VisualColoredItems::Hit() {
    // With such a handler on the piece, a hit neither hides items nor shakes them.
    if (Owner().Find<IVisualPieceDestructionHandler>()) return;
    UpdateItems();
    VisualizeInvalidTap();
}

void VisualColoredItems::VisualizeInvalidTap() {
    // Taps and hits during a shake don't restart its clips.
    if (shakeFiber_.IsTerminated()) shakeFiber_.Start(Shake());
}

Routine VisualColoredItems::Shake() {
    // Started before the wait below, so idleAfterShakeTime_ counts from the start of the shake and
    // isn't added to minShakeDuration_.
    idleFiber_.Start(ReturnToIdle());
    if (containerSkelda_) containerSkelda_->Play(0, hitContainerAnimationName_, Loop::No);
    for (const SkeldaPerItem& slot : items_)
        if (slot.isShown) slot.itemSkelda->Play(0, slot.hitAnimation, Loop::No);
    co_yield FiberHelper::Wait(minShakeDuration_);
}

Routine VisualColoredItems::ReturnToIdle() {
    co_yield FiberHelper::Wait(idleAfterShakeTime_);
    if (containerSkelda_) containerSkelda_->Play(0, idleContainerAnimationName_, Loop::No);
    // Checked after the wait, so an item hidden in the meantime isn't played.
    for (const SkeldaPerItem& slot : items_)
        if (slot.isShown) slot.itemSkelda->Play(0, slot.idleAnimation, Loop::Yes);
}

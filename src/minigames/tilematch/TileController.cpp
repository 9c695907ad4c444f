#include "TileController.h"

#include "TileMatchGameConfig.h"
#include "foundation/fibers/fiber_helper.h"

#include <cmath>

namespace tiles {
using enum TileAbility;

// ---------------------------------------------------------------- the data of a cloth
void TileDataState::Complete(TileAbility ability) {
    if (!HasCompleted(ability)) CompletedAbilities.push_back(ability);
    std::erase_if(AbilityConditions, [ability](const auto& one) { return one.ability == ability; });
}

int* TileDataState::FindCounter(TileAbility ability) {
    const auto found =
        std::ranges::find(AbilityCounterStates, ability, &AbilityCounterState::ability);
    return found == AbilityCounterStates.end() ? nullptr : &found->counter;
}

bool TileDataState::AreConditionsMet() const {
    return std::ranges::all_of(AbilityConditions, &AbilityCondition::isMet);
}

TileController* FindLinked(const TileDataState& data, TileAbility ability) {
    const auto found = std::ranges::find_if(
        data.LinkedTiles, [ability](const TileController* t) { return t->Data.Has(ability); });
    return found == data.LinkedTiles.end() ? nullptr : *found;
}

TileController::TileController(const TileServices& services, TileDataState data)
    : Data(std::move(data)), services_(&services) {
    Pose.position.now = Data.MapPos;
    Pose.brightness.now = Data.IsCovered ? 0.5f : 1;
    UpdateImgSortingOrder(0);
}

void TileController::UpdateTileState(TileState state) {
    if (Data.TileState != TileState::Popped) Data.TileState = state;
}

void TileController::DisableSelected() {
    if (!IsTaken()) Data.CompletedAbilities.push_back(NormalAbility);
}

// ---------------------------------------------------------------- drawing order
void TileController::UpdateImgSortingOrder(int delta) {
    Pose.order = delta + Data.Layer * services_->config.OrderDifPerLayer;
}

void TileController::Tint(bool isCovered, float duration) {
    services_->viewAnimation.StartAnimation(Pose.brightness, isCovered ? 0.5f : 1.0f, duration);
}

void TileController::UpdateTileCoverState(bool isCovered, float duration) {
    Data.IsCovered = isCovered;
    Tint(isCovered, duration);
}

void TileController::AddToTopLayer() {
    Pose.layer = TileSortingLayer::Top;
    Pose.order = 0;
}

// A cloth that is held stays in front until it's put down.
void TileController::RemoveOutOfTopLayer() {
    if (Pose.layer == TileSortingLayer::Highlight) return;
    Pose.layer = TileSortingLayer::Default;
    UpdateImgSortingOrder(0);
}

void TileController::HighlightLayer(bool isHighlight) {
    Pose.layer = isHighlight                                ? TileSortingLayer::Highlight
                 : Contains(services_->topLayerTiles, this) ? TileSortingLayer::Top
                                                            : TileSortingLayer::Default;
    if (Pose.layer == TileSortingLayer::Default) UpdateImgSortingOrder(0);
}

// ---------------------------------------------------------------- flights
void TileController::OnMouseDown(float offsetX) {
    HighlightLayer(true);
    const float height = 1 / services_->config.SelectTileDivideHilight;
    services_->viewAnimation.StartAnimation(Pose.position, Data.MapPos + Vector3(offsetX, height),
                                            0.1f);
    DoScale(services_->config.OnSelectedTileScale, 0.2f, "OutQuad");
}

void TileController::OnMouseUp() {
    HighlightLayer(false);
    services_->viewAnimation.StartAnimation(Pose.position, Data.MapPos, 0.1f);
    DoScale(1, 0.2f, "OutQuad");
}

Task TileController::MoveAnim(Vector3 to, float time) {
    return services_->viewAnimation.StartAnimation(Pose.position, to, time, "OutQuad");
}

Task TileController::DoScale(float factor, float time, std::string_view easing) {
    return services_->viewAnimation.StartAnimation(
        Pose.scale, TileMatchGameConfig::TileSize * factor, time, easing);
}

void TileController::CollectAnim(Vector3 to) { services_->tasks.Start(FlyIntoTray(to)); }

// The clip "dip" in GameplayContext.json starts at the same time, and moves the tray when the cloth
// lands on it.
Routine TileController::FlyIntoTray(Vector3 to) {
    services_->viewAnimation.StartAnimation(Pose.angle, 0.0f, 0.4f);
    DoScale(1, 0.2f, "OutQuad");
    co_yield WaitFor(services_->viewAnimation.StartAnimation(Pose.position, to, 0.4f, "InQuad"));
    HighlightLayer(false);
    UpdateTileState(TileState::Collected);
}

void TileController::Pop() {
    UpdateTileState(TileState::Popped);
    SetVisible(false);
    if (View) View->Pop();
}

Task TileController::OnShuffle() { return services_->tasks.Start(AnimateShuffle()); }

// The cloth jumps to another place with its new pattern, flies outwards, and from there back to its
// own place. If it's taken in the meantime, it flies to the tray.
Routine TileController::AnimateShuffle() {
    constexpr float outwards = 1.4f;
    const auto sign = [](float x) { return float((x > 0) - (x < 0)); };
    const tiles::ShuffleData& plan = Data.ShuffleData;
    const Vector3 push{sign(plan.ShufflePos.x - services_->config.LevelPosX) * outwards,
                       sign(plan.ShufflePos.y - services_->config.LevelPosY) * outwards};
    co_yield OnExit([this] { Pose.showsFx = true; });
    Pose.showsFx = false;
    Data.TileImgName = plan.ShuffleImgName;
    Pose.position.Set(plan.ShufflePos);
    Pose.order = plan.ShuffleSortingOrder * services_->config.OrderDifPerLayer;
    Tint(plan.ShuffleCoverState, 0);
    Tint(false, 0.45f);
    DoScale(1.2f, 0.65f, "OutQuad");
    co_yield WaitFor(MoveAnim(plan.ShufflePos + push, 0.65f));
    if (IsTaken()) co_return;
    Pose.order = Pose.layer == TileSortingLayer::Default
                     ? Data.Layer * services_->config.OrderDifPerLayer
                     : 0;
    DoScale(1, 0.45f, "OutQuad");
    Tint(Data.IsCovered, 0.75f);
    co_yield WaitFor(MoveAnim(Data.MapPos, 0.45f));
    if (IsTaken()) co_return;
    co_yield WaitFor(DoScale(1.1f, 0.35f, "OutQuad"));
    if (!IsTaken()) co_yield WaitFor(DoScale(1, 0.35f, "OutQuad"));
}

void TileController::OnReturnBack(int row, int col) {
    UpdateTileState(TileState::OnMap);
    Data.GroupType = GroupType::Returned;
    Data.ReturnedState = {.ReturnedRow = row, .ReturnedCol = col};
    Data.Layer = row;
    UpdateImgSortingOrder(0);
}

// ---------------------------------------------------------------- abilities
Routine TileController::TriggerAbilityFx(TileAbility ability) {
    constexpr float chainFades = 0.4f;
    const bool isAtWork = Data.TileState == TileState::BeingExecuted;
    if (View) View->PlayFx(ability);
    if (ability == GluedAbility && isAtWork) co_yield MoveAwayFromPartner();
    if (ability != LockAbility || !isAtWork) co_return;
    const Vector3 place = Data.MapPos;  // not Pose.position, because the cloth may still be hopping
    services_->viewAnimation.DoPath(Pose.position, {place, place + Vector3(0, 0.3f), place}, 0.1f);
    co_yield FiberHelper::Wait(chainFades);
}

// The cloth tilts and slides away from its partner once the thread has snapped in
// GluedAbilityFx.json.
Routine TileController::MoveAwayFromPartner() {
    constexpr float frame = 1 / 60.0f;
    const TileController* const partner = FindLinked(Data, GluedAbility);
    const bool isLeft = partner && partner->Data.MapPos.x >= Data.MapPos.x;
    const float sign = isLeft ? -1 : 1;
    const Vector3 away{services_->config.GlueFarFxDistance * sign, 0.1f};
    const Vector3 place = Pose.position.now;
    co_yield FiberHelper::Wait(22 * frame);
    services_->viewAnimation.StartAnimation(Pose.angle, -services_->config.GludedRotate * sign,
                                            0.55f);
    MoveAnim(place + away, 0.55f);
    co_yield FiberHelper::Wait(10 * frame);
}

void TileController::RemoveAbilityAfterMagic() {
    if (Data.CanNotSelectTile()) return;  // a drawer stays a drawer
    Data.TileAbilities = {NormalAbility};
    Data.AbilityCounterStates.clear();
    Data.AbilityConditions.clear();
    Data.LinkedTiles.clear();
}
}  // namespace tiles

#include "FindHiddenItemsGameboardWidget.h"

#include "FindHiddenItemsAssets.h"
#include "HiddenItemsHolder.h"
#include "engine/canvas/button.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/flights/TransformMoveUtility.h"

#include <cmath>
#include <numbers>

// ---------------------------------------------------------------- a heap
void FindHiddenItemsObstacle::Members(MemberList& m) {
    m("clears", clears_, "Called when the heap is cleared, for dust and a sound");
}

void FindHiddenItemsObstacle::Actions(ActionList& a) {
    a("InvokeOnTap", [this] {
        if (tappable_ && visible_) OnTap.Raise(x_, y_);
    });
}

void FindHiddenItemsObstacle::Initialize(const Picture* sprite, int x, int y, bool visible) {
    Owner().name = Format("Cell{0}-{1}", x, y);
    if (sprite) Owner().Find<Image>()->picture = sprite;
    x_ = x;
    y_ = y;
    SetVisibility(visible);
}

void FindHiddenItemsObstacle::SetVisibility(bool visible) {
    visible_ = visible;
    Owner().Find<Image>()->SetEnabled(visible);
    GetButton().SetEnabled(visible);
}

void FindHiddenItemsObstacle::Clear() {
    if (!visible_) return;
    SetVisibility(false);
    clears_.Run(Owner());
}

Button& FindHiddenItemsObstacle::GetButton() const { return *Owner().Find<Button>(); }

// ---------------------------------------------------------------- a thing
void HiddenItem::Members(MemberList& m) {
    m("reveals", reveals_);
    m("flying", itemFlyingParticles_);
    m("settles", settles_);
    m("itemScaleUp", itemScaleUp_);
    m("itemScaleUpDuration", itemScaleUpDuration_);
    m("itemScaleUpCurve", itemScaleUpCurve_);
    m("itemFlyingCurve", itemFlyingCurve_);
    m("flyingDuration", flyingDuration_);
    m("itemAboveSlotScaleOffset", aboveSlotScaleOffset_);
    m("flyingCurveMidPoint", flyingCurveMidPoint_);
    m("itemInSlotCurve", itemInSlotCurve_);
    m("itemInSlotDuration", inSlotDuration_);
    m("zRotation", zRotation_);
}

void HiddenItem::Initialize(const HiddenItemData& data, float tileSize) {
    data_ = data;
    Owner().name = data.GetPositionalID();
    Owner().Find<Image>()->picture = data.sprite;
    Owner().GetRectangle().SetSize({float(data.width) * tileSize, float(data.height) * tileSize});
}

void HiddenItem::AnimateRevealed(FindHiddenItemsHolderSlot& slot, float delay, Node& flight) {
    animationFiber_.Start(Run(slot, delay, flight));
}

Routine HiddenItem::Run(Slot slot, float delay, Ref<Node> flight) {
    co_yield FiberHelper::Wait(delay);
    Owner().SetParent(*flight, KeepWorldTransform::Yes);
    co_yield Show();
    co_yield FlyTo(slot);
    co_yield SettleIn(slot);
}

Routine HiddenItem::ScaleTo(float scale, float seconds, const Curve& curve) const {
    const float from = Owner().scale.x;
    return FiberAnimation::Animate(seconds, curve, [node = &Owner(), from, scale](float part) {
        const float now = from + (scale - from) * part;
        node->scale = {now, now, 1};
    });
}

Routine HiddenItem::Show() {
    const float third = itemScaleUpDuration_ / 3;
    constexpr float tooFar = 0.1f;
    co_yield ScaleTo(itemScaleUp_ + tooFar, third, itemScaleUpCurve_);
    reveals_.Run(Owner());
    co_yield ScaleTo(itemScaleUp_ - tooFar, third, itemScaleUpCurve_);
    co_yield ScaleTo(itemScaleUp_, third, itemScaleUpCurve_);
    co_yield FiberHelper::Wait(0.1f);
}

Routine HiddenItem::FlyTo(const Slot& slot) {
    if (itemFlyingParticles_) {
        itemFlyingParticles_->space = Owner().Parent();
        itemFlyingParticles_->Play();
    }
    QuadraticMidPointBezier way;
    way.animationCurve = itemFlyingCurve_;
    way.startPoint = Owner().WorldPosition();
    way.endPoint = slot->Owner().WorldPosition();
    way.SetIntermediateMidPoint(flyingCurveMidPoint_);
    return FiberHelper::RunParallel(
        {ScaleTo(slot->TargetItemScale() + aboveSlotScaleOffset_, flyingDuration_,
                 itemScaleUpCurve_),
         TransformMoveUtility::MoveOnQuadraticBezierCurve(Owner(), way, flyingDuration_)});
}

// The thing wiggles once to each side.
Routine HiddenItem::SettleIn(const Slot& slot) {
    const float scale = Owner().scale.x;
    slot->SetItemAndSize(Owner());
    settles_.Run(Owner());
    return FiberAnimation::Animate(
        inSlotDuration_, itemInSlotCurve_,
        [this, scale, end = slot->TargetItemScale()](float part) {
            const float now = scale + (end - scale) * part;
            Owner().scale = {now, now, 1};
            Owner().rotation = Quaternion::FromAngles(
                {0, 0, zRotation_ * sinf(part * 2 * std::numbers::pi_v<float>)});
        });
}

// ---------------------------------------------------------------- the board
void FindHiddenItemsGameboardWidget::Members(MemberList& m) {
    m("container", container_, "As large as the largest board");
    m("frame", frame_);
    m("tiles", tiles_);
    m("brooms", brooms_);
    m("flight", flight_, "Contains things while they fly");
    m("broom", broom_);
    m("broomDuration", broomDuration_);
    m("broomOffset", broomOffset_);
    m("tileDestructionDelay", tileDestructionDelay_);
    m("frameOffset", frameOffset_);
    m("minimalGameboardSize", minimalGameboardSize_);
    m("maxTileSize", maxTileSize_);
    m("comesFrom", comesFrom_);
    m("leavesTo", leavesTo_);
    m("movementCurve", movementCurve_);
    m("movementDuration", movementDuration_);
}

void FindHiddenItemsGameboardWidget::SpawnGameboard(const FindHiddenItemsAssetModel& assets,
                                                    const IFindHiddenItemsGameboard& gameboard,
                                                    const Picture* obstacle,
                                                    HiddenItemsHolderWidget& holder) {
    taps_.clear();
    for (const auto& old : obstacles_)
        if (old) old->Owner().Destroy();
    obstacles_.clear();
    hiddenItems_.clear();
    FitTiles(gameboard.Size());
    SpawnItems(assets, gameboard, holder);
    SpawnObstacles(assets, gameboard, obstacle);
    tiles_->SetLayerRecursively(tiles_->layer);
}

void FindHiddenItemsGameboardWidget::FitTiles(int boardSize) {
    boardSize_ = boardSize;
    const Vector2 room = container_->GetRectangle().Size();
    tileSize_ = std::min(
        std::min(room.x, room.y) / float(std::max(minimalGameboardSize_, boardSize)), maxTileSize_);
    const float side = tileSize_ * float(boardSize) + frameOffset_;
    frame_->GetRectangle().SetSize({side, side});
}

// `cell` is the lower left one that the element covers.
void FindHiddenItemsGameboardWidget::PlaceOnBoard(Node& element, Vector2 cell, Vector2 size) const {
    const float middle = float(boardSize_) / 2;
    element.GetRectangle().SetPosition((cell + size / 2 - Vector2{middle, middle}) * tileSize_);
}

void FindHiddenItemsGameboardWidget::SpawnItems(const FindHiddenItemsAssetModel& assets,
                                                const IFindHiddenItemsGameboard& gameboard,
                                                HiddenItemsHolderWidget& holder) {
    for (const HiddenItemData& data : gameboard.EnumerateHiddenItemData()) {
        HiddenItem& item = assets.CreateHiddenItem(*tiles_);
        item.Initialize(data, tileSize_);
        FindHiddenItemsHolderSlot* const slot =
            gameboard.IsFound(data) ? holder.GetSlot(data.GetPositionalID()) : nullptr;
        if (slot) {
            slot->SetItemAndSize(item.Owner());
            continue;
        }
        PlaceOnBoard(item.Owner(), {float(data.x), float(data.y)},
                     {float(data.width), float(data.height)});
        hiddenItems_.emplace_back(item);
    }
}

void FindHiddenItemsGameboardWidget::SpawnObstacles(const FindHiddenItemsAssetModel& assets,
                                                    const IFindHiddenItemsGameboard& gameboard,
                                                    const Picture* picture) {
    for (int x = 0; x < boardSize_; ++x)
        for (int y = 0; y < boardSize_; ++y) {
            FindHiddenItemsObstacle& obstacle = assets.CreateObstacleView(*tiles_);
            obstacle.Owner().GetRectangle().SetSize({tileSize_, tileSize_});
            PlaceOnBoard(obstacle.Owner(), {float(x), float(y)}, {1, 1});
            obstacle.Initialize(picture, x, y, gameboard.IsObstacleAt(x, y));
            taps_.push_back(obstacle.OnTap.Connect(
                [this](int tappedX, int tappedY) { ObstacleTapped.Raise(tappedX, tappedY); }));
            obstacles_.emplace_back(obstacle);
        }
}

static Routine MoveBoard(const Ref<Node>& board, Vector2 from, Vector2 to, const Curve& curve,
                         float seconds) {
    return FiberAnimation::Animate(seconds, curve, [=](float part) {
        if (board) board->position = LerpNoClamp(from, to, part);
    });
}

Routine FindHiddenItemsGameboardWidget::AnimateIn() const {
    return MoveBoard(container_, comesFrom_, {}, movementCurve_, movementDuration_);
}

Routine FindHiddenItemsGameboardWidget::AnimateOut() const {
    return MoveBoard(container_, {}, leavesTo_, movementCurve_, movementDuration_);
}

// ---------------------------------------------------------------- sweeping
FindHiddenItemsObstacle* FindHiddenItemsGameboardWidget::FindObstacle(int x, int y) const {
    for (const auto& obstacle : obstacles_)
        if (obstacle && obstacle->IsAt(x, y)) return obstacle.Get();
    return nullptr;
}

void FindHiddenItemsGameboardWidget::AnimateDestroyObstacle(int x, int y) {
    if (FindHiddenItemsObstacle* const obstacle = FindObstacle(x, y)) {
        ++runningSweeps_;
        running_.Run(DestroyObstacle(*this, *obstacle));
    }
}

Routine FindHiddenItemsGameboardWidget::DestroyObstacle(Self self,
                                                        Ref<FindHiddenItemsObstacle> obstacle) {
    co_yield OnExit([self] {
        if (self) --self->runningSweeps_;
    });
    obstacle->SetTappable(false);
    Node& broom = *self->broom_.Copy(*self->brooms_);
    broom.SetLayerRecursively(self->brooms_->layer);
    broom.SetWorldPosition(obstacle->Owner().WorldPosition());
    const float size = self->tileSize_ / self->maxTileSize_;
    broom.position += Vector3(self->broomOffset_ * size);
    broom.scale = {size, size, 1};
    broom.Call("Play");  // plays its sound
    const float delay = self->tileDestructionDelay_, duration = self->broomDuration_;
    co_yield FiberHelper::Wait(delay);
    if (obstacle) obstacle->Clear();
    co_yield FiberHelper::Wait(duration - delay);
    broom.Destroy();
}

void FindHiddenItemsGameboardWidget::AnimateDestroyAllObstacles() {
    running_.Run(DestroyAllObstacles(*this));
}

Routine FindHiddenItemsGameboardWidget::DestroyAllObstacles(Self self) {
    while (!self->IsStable()) co_yield NextStep;
    for (const auto& obstacle : self->obstacles_)
        if (obstacle) obstacle->Clear();
}

// Reserves the slot immediately, because another thing of the same kind may follow.
void FindHiddenItemsGameboardWidget::AnimateItemRevealed(const std::string& positionalId,
                                                         const HiddenItemsHolderWidget& holder) {
    for (const auto& item : hiddenItems_) {
        if (!item || item->Data().GetPositionalID() != positionalId) continue;
        FindHiddenItemsHolderSlot* const slot = holder.GetSlot(positionalId);
        if (!slot) return item->Owner().Destroy();
        slot->occupied = true;
        return item->AnimateRevealed(*slot, tileDestructionDelay_, *flight_);
    }
}

bool FindHiddenItemsGameboardWidget::IsAtRest() const {
    return IsStable() && std::ranges::none_of(hiddenItems_, [](const auto& item) {
               return item && item->IsAnimating();
           });
}

bool FindHiddenItemsGameboardWidget::IsDone() const {
    return IsAtRest() && std::ranges::none_of(obstacles_, [](const auto& obstacle) {
               return obstacle && obstacle->Visible();
           });
}

// ---------------------------------------------------------------- for the tutorial
void FindHiddenItemsGameboardWidget::SetObstaclesTappable(bool tappable) const {
    for (const auto& obstacle : obstacles_)
        if (obstacle) obstacle->SetTappable(tappable);
}

// The heaps over the first thing of this size that is still covered.
std::vector<IHiddenItemsObstacle*>
FindHiddenItemsGameboardWidget::FindObstaclesWithHiddenItemOfSize(int width, int height) const {
    for (const auto& item : hiddenItems_)
        if (item && item->Data().width == width && item->Data().height == height)
            if (auto over = FindObstaclesOver(item->Data()); !over.empty()) return over;
    return {};
}

std::vector<IHiddenItemsObstacle*> FindHiddenItemsGameboardWidget::FindObstaclesOver(
    const HiddenItemData& item) const {
    std::vector<IHiddenItemsObstacle*> over;
    for (int x = item.x; x < item.x + item.width; ++x)
        for (int y = item.y; y < item.y + item.height; ++y)
            if (FindHiddenItemsObstacle* const obstacle = FindObstacle(x, y);
                obstacle && obstacle->Visible())
                over.push_back(obstacle);
    return over;
}

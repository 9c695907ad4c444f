#include "EndlessOfferMainView.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"

#include <algorithm>

static constexpr LogCategory endlessOfferViewLog{"EndlessOffer"};

void EndlessOfferMainView::Members(MemberList& m) {
    m("widgets", widgets_,
      "One more than are visible, each on its own node, starting with the first");
    m("moveCurve", animationCurve_, "From 0 to 1");
    m("moveDuration", duration_);
    m("delayBetweenMovements", delayBetweenMovements_,
      "Seconds by which each movement overlaps the next");
    m("lastWidgetDelay", lastWidgetDelay_);
    m("reorderDelay", reorderDelay_);
}

void EndlessOfferMainView::Actions(ActionList& a) {
    a("InvokeDismiss", [this] { Dismiss.Raise(); });
}

// ---------------------------------------------------------------- without animation
void EndlessOfferMainView::Show(Data data) {
    if (data.size() > widgets_.size())
        Log::Error(endlessOfferViewLog, "There are {0} boxes to show, but the view only has {1}",
                   data.size(), widgets_.size());
    shownWidgets_.assign(widgets_.begin(),
                         widgets_.begin() + std::ptrdiff_t(std::min(data.size(), widgets_.size())));
    for (std::size_t i = 0; i < widgets_.size(); ++i)
        if (i < shownWidgets_.size())
            widgets_[i]->UpdateVisuals(std::move(data[i]));
        else
            widgets_[i]->Owner().SetActive(false);
    ConnectFirstWidget();
}

void EndlessOfferMainView::RefreshFirst(EndlessOfferWidgetData data) {
    shownWidgets_.front()->UpdateVisuals(std::move(data));
}

void EndlessOfferMainView::ConnectFirstWidget() {
    if (shownWidgets_.empty()) return;
    claimed_ = shownWidgets_.front()->ClaimWidget.Connect([this] {
        if (!IsAnimating()) ClaimReward.Raise();
    });
}

// ---------------------------------------------------------------- replacing the boxes
void EndlessOfferMainView::Replace(Data data) { animationFiber_.Start(DoReplace(std::move(data))); }

Routine EndlessOfferMainView::FadeAll(Routine (EndlessOfferWidget::*fade)()) const {
    std::vector<Routine> fades;
    for (const Ref<EndlessOfferWidget>& box : shownWidgets_) fades.push_back((*box.*fade)());
    return FiberHelper::RunParallel(std::move(fades));
}

// Waits until the finger is lifted. If it came down before the new boxes were visible, the player
// meant the old ones, and mustn't buy anything.
Routine EndlessOfferMainView::DoReplace(Data data) {
    co_yield FadeAll(&EndlessOfferWidget::FadeOut);
    Show(std::move(data));
    co_yield FadeAll(&EndlessOfferWidget::FadeIn);
    while (frameClock.pointerIsHeld) co_yield NextStep;
}

// ---------------------------------------------------------------- a box has been taken
void EndlessOfferMainView::AnimateSuccessfulPurchase(Data data,
                                                     std::shared_ptr<IFiberRunnable> goods) {
    animationFiber_.Start(DoAnimateSuccessfulPurchase(std::move(data), std::move(goods)));
}

static Routine Leave(Ref<EndlessOfferWidget> taken, std::shared_ptr<IFiberRunnable> goods) {
    co_yield FiberHelper::RunParallel({taken->PlayClaimedRewardAnimation(), goods->Run()});
    co_yield taken->FadeOut();
}

static Routine FadeInAfter(float seconds, Ref<EndlessOfferWidget> last) {
    co_yield FiberHelper::Wait(seconds);
    co_yield last->FadeIn();
}

Routine EndlessOfferMainView::DoAnimateSuccessfulPurchase(Data data,
                                                          std::shared_ptr<IFiberRunnable> goods) {
    co_yield FiberHelper::RunParallel(
        {Leave(shownWidgets_.front(), goods), shownWidgets_.back()->FadeOut()});
    co_yield FiberHelper::RunParallel({MoveWidgets(),
                                       FadeInAfter(lastWidgetDelay_, shownWidgets_.back()),
                                       ReorderAfterDelay(std::move(data))});
    // The last box may be the one that was taken. FadeOut has scaled that one to 0, so restore its
    // size.
    shownWidgets_.back()->Owner().scale = {1, 1, 1};
    // The next price is now where the last button was. Players who go on tapping mustn't pay it.
    constexpr float untilPriceIsSeen = 0.5f;
    co_yield FiberHelper::Wait(untilPriceIsSeen);
}

// Only the first and the last box get new contents, unless fewer boxes are left than before.
Routine EndlessOfferMainView::ReorderAfterDelay(Data data) {
    co_yield FiberHelper::Wait(reorderDelay_);
    std::ranges::rotate(shownWidgets_, shownWidgets_.begin() + 1);
    std::ranges::rotate(widgets_, widgets_.begin() + 1);
    if (data.size() < shownWidgets_.size()) co_return Show(std::move(data));
    shownWidgets_.back()->UpdateVisuals(std::move(data[shownWidgets_.size() - 1]));
    shownWidgets_.front()->UpdateVisuals(std::move(data.front()));
    ConnectFirstWidget();
}

Routine EndlessOfferMainView::MoveWidgets() const {
    std::vector<Routine> moves;
    for (std::size_t place = 0; place < shownWidgets_.size(); ++place)
        moves.push_back(MoveWidget(place));
    return FiberHelper::RunParallel(std::move(moves));
}

// Makes the box a child of its new place, so that it ends up there even if the window changes on
// the way.
static Routine MoveTo(Ref<EndlessOfferWidget> widget, Ref<Node> place, float delay, bool unlocks,
                      Curve curve, float duration) {
    co_yield FiberHelper::WaitForRealtime(delay);
    if (!widget || !place) co_return;
    if (unlocks) widget->Button().ShowUnlockAnimation();
    Node& node = widget->Owner();
    const Vector3 start = node.WorldPosition();
    node.SetParent(*place);
    node.SetWorldPosition(start);
    const Vector3 way = node.position;
    co_yield FiberAnimation::Animate(duration, [widget, way, curve](float part) {
        if (widget) widget->Owner().position = way * (1 - curve.EasedAt(part));
    });
    if (widget) widget->Owner().position = {};
}

Routine EndlessOfferMainView::MoveWidget(std::size_t place) const {
    const std::size_t count = shownWidgets_.size(), target = (place + count - 1) % count;
    const float delay = (duration_ - delayBetweenMovements_) * (float(place) - 1);
    return MoveTo(shownWidgets_[place], *shownWidgets_[target]->Owner().Parent(),
                  std::max(delay, 0.0f), target == 0, animationCurve_, duration_);
}

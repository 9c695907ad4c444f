// Shows the row of boxes. When the first one has been taken, the others move up. For this, the
// template has one more box than is visible, each on a node of its own.
#pragma once
#include "EndlessOfferWidget.h"
#include "foundation/fibers/fiber_runnable.h"
#include "ui/views/stack/GenericView.h"

class EndlessOfferMainView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDestroyed() override { animationFiber_.Terminate(); }

    Event<> Dismiss, ClaimReward;

    using Data = std::vector<EndlessOfferWidgetData>;  // starts with the first box
    void Show(Data data);
    void Replace(Data data);                         // while the view is open
    void RefreshFirst(EndlessOfferWidgetData data);  // after a failed purchase
    // Lets the goods fly away at the same time.
    void AnimateSuccessfulPurchase(Data data, std::shared_ptr<IFiberRunnable> goods);

    bool IsAnimating() const { return !animationFiber_.IsTerminated(); }
    EndlessOfferWidget* FirstWidget() const {
        return shownWidgets_.empty() ? nullptr : &*shownWidgets_.front();
    }

    bool isBuying = false;
    bool AwaitsAnswer() const override { return !isBuying && !IsAnimating(); }

private:
    using Widgets = std::vector<Ref<EndlessOfferWidget>>;
    void ConnectFirstWidget();
    Routine FadeAll(Routine (EndlessOfferWidget::*fade)()) const;
    Routine DoReplace(Data data);
    Routine DoAnimateSuccessfulPurchase(Data data, std::shared_ptr<IFiberRunnable> goods);
    Routine MoveWidgets() const;
    Routine MoveWidget(std::size_t place) const;
    Routine ReorderAfterDelay(Data data);

    Widgets widgets_, shownWidgets_;  // starting with the first box
    Curve animationCurve_;
    float duration_ = 1, delayBetweenMovements_ = 0.1f;  // seconds
    // The first box's lock is hidden after reorderDelay_, so its unlock animation must end before.
    float lastWidgetDelay_ = 0, reorderDelay_ = 0;
    Connection claimed_;
    Fiber animationFiber_{FiberBucket::Manual};
};

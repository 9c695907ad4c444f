// The view in which a reward waits, opens and flies away. Its flow decides what is shown when.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "liveops/ads/rewarded/view/IRewardedAdsView.h"
#include "ui/views/elements/ElementAnimations.h"
#include "ui/views/stack/GenericView.h"

class Text;
struct VisualReward;

// Everything that isn't set is hidden.
struct RewardViewData {
    std::string title, subtitle;
    bool showTargets = false, blurBackground = false, showTapToExit = false;
    bool showTapToContinue = false, showExternalWidget = false;
};

class RewardView : public GenericView, public IRewardedAdsView {
public:
    static constexpr auto path = "Rewards/RewardView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnCreated() override;
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDestroyed() override { animationFiber_.Terminate(); }

    // Each touch raises both, in this order. The listeners decide what it does.
    Event<> OpenClicked, ClaimClicked;
    void InvokeOpenClicked();
    // Raised if another reward was earned in the meantime: its icons are added to the node and fly
    // with the others.
    Event<const std::shared_ptr<VisualReward>&, Node&> MoreReceived;

    void UpdateView(const RewardViewData& data);
    bool AwaitsAnswer() const override {
        return !isTouched_ && (tapToContinue_->ActiveSelf() || tapToExit_->ActiveSelf());
    }
    Node& WidgetAnchor() const { return *widgetAnchor_; }

    std::string SupportsAdsWidgetContext() const override;
    void PositionAdsWidget(IRewardedAdsWidget& widget) override;

private:
    static Routine ChangeText(Ref<Text> label, Ref<CanvasGroupAlphaAnimator> animator,
                              std::string text);

    Ref<Node> widgetAnchor_, tapToContinue_, tapToExit_, targets_, blurPivot_, adsPivot_;
    Ref<Text> title_, subtitle_;
    Ref<CanvasGroupAlphaAnimator> titleAnimator_, subtitleAnimator_;
    bool isTouched_ = false;  // since the last UpdateView
    Fiber animationFiber_{FiberBucket::Manual};
};

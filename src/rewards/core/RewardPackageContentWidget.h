// Shows the contents of a package in a bubble next to it, if it holds several items. A touch on the
// package opens the bubble, and a touch anywhere closes all bubbles.
#pragma once
#include "RewardPackageWidget.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/canvas.h"
#include "engine/input/input.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

#include <map>

struct IRewardIconFactory;

NAMED_ENUM(RewardPackageContentWidgetPlacement, Top, Bottom)  // of the bubble

// Needs a RewardPackageWidget, and a button that calls "InvokeClicked".
class RewardPackageContentWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    Event<> Clicked;

    const RewardPackageWidget* Package() const { return rewardPackage_.Get(); }
    Node& Pivot() const { return *pivot_; }
    RewardPackageContentWidgetPlacement Placement() const { return placement_; }

private:
    Ref<RewardPackageWidget> rewardPackage_;
    Ref<Node> pivot_;
    RewardPackageContentWidgetPlacement placement_ = RewardPackageContentWidgetPlacement::Top;
};

// The bubble. It changes sides if it would leave the screen.
class RewardPackageContentWidgetPopup : public Component {
public:
    static constexpr auto path = "Rewards/PackageContentWidgetPopup";
    void Members(MemberList& m) override;

    void AddReward(std::unique_ptr<Node> icon);
    void Attach(RewardPackageContentWidgetPlacement placement);
    Routine Open();
    Routine Close();

private:
    RewardPackageContentWidgetPlacement CheckAndReadjust(
        RewardPackageContentWidgetPlacement placement, float offset) const;
    Routine Scale(const Curve& curve) const;

    Ref<Node> pivot_, arrowTop_, arrowBottom_, itemAnchor_;
    Curve openCurve_, closeCurve_;
    Vector2 itemSize_;
};

class RewardPackageContentWidgetController {
public:
    RewardPackageContentWidgetController(RewardPackageContentWidget& widget,
                                         IRewardIconFactory& rewardIconFactory);
    ~RewardPackageContentWidgetController() { Remove(); }
    void Update(const Press& touch);  // call this once a frame, after clicks have been handled

private:
    void Open();
    void Close();
    void Remove();
    std::vector<GameItemAmount> Items() const;  // those in the package now
    Routine AnimateOpen();
    Routine AnimateClose();

    RewardPackageContentWidget& widget_;
    IRewardIconFactory& rewardIconFactory_;
    Connection clicked_;
    std::vector<GameItemAmount> shownItems_;
    bool isOpen_ = false, wasClicked_ = false, wasClosedByTouch_ = false;
    Ref<RewardPackageContentWidgetPopup> popup_;
    Fiber animationFiber_;
};

class RewardPackageContentWidgetHandler
    : public ComponentLifecycleHandler<RewardPackageContentWidget> {
public:
    explicit RewardPackageContentWidgetHandler(IRewardIconFactory& rewardIconFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          rewardIconFactory_(rewardIconFactory) {}

private:
    void InitializeComponent(RewardPackageContentWidget& widget) override;
    void TeardownComponent(RewardPackageContentWidget& widget) override;
    Routine DetectTouches();

    IRewardIconFactory& rewardIconFactory_;
    std::map<const RewardPackageContentWidget*, RewardPackageContentWidgetController> controllers_;
    Fiber touchDownDetectorFiber_;
};

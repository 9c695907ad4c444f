// A present on its way from the bar to the middle of the screen, where it is opened.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/views/stack/GenericView.h"

class ClipPlayer;
class RewardPackageWidget;

class TaskRewardView : public GenericView {
public:
    static constexpr const char* path = "TaskRewards/TaskRewardsView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClaimClicked"
    Event<> ClaimClicked;

    RewardPackageWidget& PackageWidget() const { return *packageWidget_; }
    Node& RewardAnchor() const { return *rewardAnchor_; }

    Routine AnimateReward();  // ends when the present has arrived
    void StartBackgroundFadeOut();

private:
    Routine AnimateAnimation();
    Routine AnimateRewardAnchor();

    Ref<RewardPackageWidget> packageWidget_;
    Ref<ClipPlayer> rewardAnimation_, backgroundAnimation_;  // with the clips "Fly" and "Out"
    Curve movementCurve_;  // its length is the duration of the flight
    Ref<Node> targetFrame_;
    Ref<Node> rewardAnchor_;  // holds the package, and flies to the frame
};

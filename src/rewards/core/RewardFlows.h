// Flows that unpack a reward in a view of its own. They differ in the number of touches.
#pragma once
#include "IRewardFlowFactory.h"
#include "IRewardWidgetController.h"
#include "RewardView.h"

struct IRewardIconFactory;
struct IViewPresentation;
struct IViewStack;

class ViewRewardFlow : public INotifiedFlow, public std::enable_shared_from_this<ViewRewardFlow> {
public:
    struct Services {
        IViewStack& viewStack;
        IViewPresentation& viewPresentation;
        IRewardWidgetControllerFactory& widgetControllers;
        IRewardFlowEvents& events;
    };

    ViewRewardFlow(const Services& services, std::shared_ptr<VisualReward> reward)
        : services_(services), reward_(std::move(reward)) {}
    ~ViewRewardFlow() override;
    Routine Run() override;
    // Called before Run, so that no counter shows the items before they have flown in.
    void Enter(std::shared_ptr<IFlow>) override { Prepare(); }
    void Leave(std::shared_ptr<IFlow>) override {}

protected:
    // Called before the view is on the stack.
    virtual Routine ShowReward() = 0;
    virtual Search TargetSearch() const { return Search::All; }  // All: even hidden ones
    virtual bool HasExternalWidget() const;

    Routine PushView();
    Routine Claim();
    void Update(RewardViewData data);  // adds the settings of the reward

    Services services_;
    std::shared_ptr<VisualReward> reward_;
    Ref<RewardView> view_;
    std::unique_ptr<IRewardWidgetController> controller_;
    RewardStateWriter state_;
    Connection moreReceived_;

private:
    void Prepare();
    std::vector<Ref<IRewardTransactionTarget>> FindTargets() const;
    void End();
};

// One touch opens the package, another one takes the items.
class RewardFlow : public ViewRewardFlow {
public:
    using ViewRewardFlow::ViewRewardFlow;

private:
    Routine ShowReward() override;
};

// The package is already open. One touch takes the items.
class AutoOpenClaimRewardFlow : public ViewRewardFlow {
public:
    using ViewRewardFlow::ViewRewardFlow;

private:
    Routine ShowReward() override;
};

// The items appear and fly away without a touch.
class AutoOpenRewardFlow : public ViewRewardFlow {
public:
    using ViewRewardFlow::ViewRewardFlow;

private:
    Routine ShowReward() override;
    Search TargetSearch() const override { return Search::Active; }
    bool HasExternalWidget() const override { return false; }
};

class RewardFlowFactory : public IRewardFlowFactory {
public:
    RewardFlowFactory(const ViewRewardFlow::Services& services, IRewardIconFactory& icons)
        : services_(services), icons_(icons) {}

    std::shared_ptr<IFlow> CreateFlow(std::shared_ptr<VisualReward> reward) override;
    std::shared_ptr<IFlow> CreateAutoOpenFlow(std::shared_ptr<VisualReward> reward) override;
    std::shared_ptr<IFlow> CreateAutoOpenClaimFlow(std::shared_ptr<VisualReward> reward) override;
    std::shared_ptr<IFlow> CreateFloatAwayFlow(std::shared_ptr<VisualReward> reward,
                                               Ref<Node> rewardAnchor) override;

private:
    ViewRewardFlow::Services services_;
    IRewardIconFactory& icons_;
};

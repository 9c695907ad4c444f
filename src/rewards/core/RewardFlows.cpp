#include "RewardFlows.h"

#include "FloatAwayRewardFlow.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "rewards/effects/VisualReward.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

// ---------------------------------------------------------------- shared by all flows
Routine ViewRewardFlow::Run() {
    const auto self = shared_from_this();
    services_.events.RewardFlowStarted.Raise();
    co_yield OnExit([self] { self->End(); });
    Prepare();
    // The flow also ends if something else closes the view.
    co_yield FiberHelper::RunWhile(ShowReward(), [view = view_] { return bool(view); });
    if (!view_) co_return;
    co_yield services_.viewStack.PopView(Ref<IView>(view_), Animate::Yes);
    if (view_) view_->Root().Destroy();
}

void ViewRewardFlow::Prepare() {
    if (controller_) return;
    FiberCtrl::Pool().Run(KorvanePlayerPrefs::WriteNow({}));  // what is shown must not be lost
    view_ = CreateView<RewardView>(RewardView::path);
    auto targets = FindTargets();
    Update({});
    controller_ = services_.widgetControllers.CreateRewardWidgetController(reward_);
    controller_->Initialize(view_->WidgetAnchor(), std::move(targets));
    moreReceived_ = view_->MoreReceived.Connect(
        [this](const auto& more, Node& anchor) { controller_->AddReward(more, anchor); });
}

// Returns the targets of the reward's own view, then those of the topmost view that has any.
std::vector<Ref<IRewardTransactionTarget>> ViewRewardFlow::FindTargets() const {
    std::vector<Ref<IRewardTransactionTarget>> targets;
    const auto add = [&targets](const std::vector<IRewardTransactionTarget*>& found) {
        for (IRewardTransactionTarget* const target : found) targets.emplace_back(target);
        return !found.empty();
    };
    add(view_->Root().FindAllBelow<IRewardTransactionTarget>());
    for (const Ref<IView>& view : services_.viewStack.ViewsFromTop())
        if (add(view->Root().FindAllBelow<IRewardTransactionTarget>(TargetSearch()))) break;
    return targets;
}

void ViewRewardFlow::End() {
    if (controller_) controller_->ShowCurrentAmounts();
    if (view_ && services_.viewStack.FindLayer(*view_))
        services_.viewPresentation.CloseAndDestroyView(*view_, Animate::No);
    else if (view_)
        view_->Root().Destroy();
    services_.events.RewardFlowEnded.Raise();
}

// If the flow is destroyed before it has run, End was never called, so the view still exists.
ViewRewardFlow::~ViewRewardFlow() {
    if (view_) view_->Root().Destroy();
}

bool ViewRewardFlow::HasExternalWidget() const { return reward_->viewSetup.showExternalWidget; }

void ViewRewardFlow::Update(RewardViewData data) {
    data.blurBackground = reward_->viewSetup.blurBackground;
    data.showExternalWidget = HasExternalWidget();
    data.showTargets &= reward_->viewSetup.showTargets;
    view_->UpdateView(data);
}

Routine ViewRewardFlow::PushView() {
    return services_.viewStack.PushView(Ref<IView>(view_), Animate::Yes);
}

Routine ViewRewardFlow::Claim() {
    Update({.showTargets = true});
    return controller_->RunClaimFlow();
}

// ---------------------------------------------------------------- the flows
Routine RewardFlow::ShowReward() {
    co_yield PushView();
    Update({.title = reward_->viewSetup.title,
            .subtitle = reward_->viewSetup.subtitle,
            .showTapToContinue = true});
    Connection touched = view_->OpenClicked.Connect([this] {
        if (std::exchange(state_.value, RewardState::Open) != RewardState::Open)
            services_.events.RewardFlowRewardsShown.Raise();
    });
    co_yield controller_->RunOpenFlow(state_);

    Update({.showTapToExit = true});
    state_.value = RewardState::WaitForInput;
    touched = view_->ClaimClicked.Connect([this] {
        if (std::exchange(state_.value, RewardState::Claim) != RewardState::Claim)
            services_.events.RewardFlowRewardsWillAnimate.Raise();
    });
    while (state_.value != RewardState::Claim) co_yield NextStep;
    touched = {};
    co_yield Claim();
}

Routine AutoOpenClaimRewardFlow::ShowReward() {
    controller_->HidePackage();
    controller_->ShowItems();
    co_yield PushView();
    services_.events.RewardFlowRewardsShown.Raise();
    Update({.title = reward_->viewSetup.title,
            .subtitle = reward_->viewSetup.subtitle,
            .showTapToContinue = true});
    Connection touched = view_->ClaimClicked.Connect([this] {
        if (std::exchange(state_.value, RewardState::Claim) != RewardState::Claim)
            services_.events.RewardFlowRewardsWillAnimate.Raise();
    });
    while (state_.value != RewardState::Claim) co_yield NextStep;
    touched = {};
    co_yield Claim();
}

Routine AutoOpenRewardFlow::ShowReward() {
    controller_->HidePackage();
    services_.events.RewardFlowRewardsShown.Raise();
    co_yield PushView();
    Update({.showTargets = true});
    services_.events.RewardFlowRewardsWillAnimate.Raise();
    co_yield controller_->RunClaimFlow();
}

// ---------------------------------------------------------------- the factory
std::shared_ptr<IFlow> RewardFlowFactory::CreateFlow(std::shared_ptr<VisualReward> reward) {
    return std::make_shared<RewardFlow>(services_, std::move(reward));
}
std::shared_ptr<IFlow> RewardFlowFactory::CreateAutoOpenFlow(std::shared_ptr<VisualReward> reward) {
    return std::make_shared<AutoOpenRewardFlow>(services_, std::move(reward));
}
std::shared_ptr<IFlow> RewardFlowFactory::CreateAutoOpenClaimFlow(
    std::shared_ptr<VisualReward> reward) {
    return std::make_shared<AutoOpenClaimRewardFlow>(services_, std::move(reward));
}
std::shared_ptr<IFlow> RewardFlowFactory::CreateFloatAwayFlow(std::shared_ptr<VisualReward> reward,
                                                              Ref<Node> rewardAnchor) {
    return std::make_shared<FloatAwayRewardFlow>(icons_, services_.events, std::move(reward),
                                                 std::move(rewardAnchor));
}

#include "TaskRewardFlow.h"

#include "TaskRewardView.h"
#include "TaskRewardWidgets.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/RewardPackageWidget.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskTree.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

namespace {
int CountItems(const std::vector<PresentPackage>& packages) {
    int count = 0;
    for (const PresentPackage& package : packages)
        count += int(package->gameItemsPackage.items.size());
    return count;
}

bool HasRewardsInventoryItem(const std::vector<PresentPackage>& packages) {
    return std::ranges::any_of(packages, [](const PresentPackage& package) {
        return std::ranges::any_of(package->gameItemsPackage.items, [](const GameItemAmount& item) {
            return item.id.domain == "Inventory";
        });
    });
}

std::vector<IRewardTransactionTarget*> CountersOf(const GameItemId& id, IView& view) {
    std::vector<IRewardTransactionTarget*> counters =
        view.Root().FindAllBelow<IRewardTransactionTarget>();
    std::erase_if(counters, [&](const auto* counter) { return counter->GetGameItemId() != id; });
    return counters;
}

std::vector<IRewardTransactionTarget*> CountersOf(const GameItemId& id,
                                                  const IViewStack& viewStack) {
    std::vector<IRewardTransactionTarget*> counters;
    for (IView& view : viewStack.Views())
        for (auto* const counter : CountersOf(id, view)) counters.push_back(counter);
    return counters;
}
}  // namespace

// ---------------------------------------------------------------- one present
Routine AnimateTaskRewardFlow::Run() {
    const Ref<TaskRewardView> view(CreateView<TaskRewardView>(TaskRewardView::path));
    if (const auto place = TryFindTarget())
        view->RewardAnchor().SetWorldPosition(view->Root().WorldMatrix()(*place));
    view->PackageWidget().SetPackage(reward_->rewardPackage);
    co_yield ShowDuring(services_.viewStack, view, OpenReward(view));
}

Routine AnimateTaskRewardFlow::OpenReward(Ref<TaskRewardView> view) {
    co_yield view->AnimateReward();
    if (view) view->PackageWidget().Anchor().SetActive(false);
    co_yield ::Run(services_.rewardFlowFactory.CreateFlow(reward_));
    if (view) view->StartBackgroundFadeOut();
}

std::optional<Vector3> AnimateTaskRewardFlow::TryFindTarget() const {
    IView* const list = services_.viewStack.TopView();
    if (!list) return std::nullopt;
    for (TaskRewardWidget* const widget : list->Root().FindAllBelow<TaskRewardWidget>(Search::All))
        if (widget->PackageWidget().Package() == reward_->rewardPackage) {
            const Vector3 place = widget->Owner().WorldPosition();
            widget->Owner().SetActive(false);
            return list->Root().WorldMatrix().Inverse()(place);
        }
    return std::nullopt;
}

// ---------------------------------------------------------------- all presents
std::vector<PresentPackage> TaskRewardFlow::IterateRewardsToGiveFromStoryTaskTypes() const {
    std::vector<PresentPackage> packages;
    for (const StoryTaskType type : completedLocations_) {
        const PresentPackage package = services_.taskRewardGetter.TryGetRewardForStoryTaskType(
            services_.episodeModel.GetCurrentEpisodeId(), chooseTaskFlowContext_->TaskTree(), type);
        if (package && !Contains(packages, package)) packages.push_back(package);
    }
    return packages;
}

// Creates each visual reward just before its items are granted, so its counters start where those
// of the previous one end. Checks again what is already paid, because the save may have been merged
// with another device's while the list opened.
void TaskRewardFlow::GiveRewards() {
    std::vector<PresentPackage> packages = IterateRewardsToGiveFromStoryTaskTypes();
    for (PresentPackage& package :
         services_.recentlyCompletedProgressRewards.IterateRewardsToGiveFromProgress(
             chooseTaskFlowContext_->TaskTree(), lastProgress_))
        packages.push_back(std::move(package));
    services_.paidPresents.RemoveFrom(packages, chooseTaskFlowContext_->TaskTree());
    for (const PresentPackage& package : packages) {
        rewards_.push_back(services_.visualRewardFactory.CreateVisualReward(package));
        rewards_.back()->viewSetup.blurBackground = true;  // otherwise the list would show through
        services_.gameItemsDistributor.Distribute(
            {package->gameItemsPackage, "TaskRewards",
             services_.paidPresents.IdOf(package, chooseTaskFlowContext_->TaskTree())});
    }
    if (CountItems(packages) > 0 && !HasRewardsInventoryItem(packages))
        chooseTaskFlowContext_->SetCloseView(true);
    HoldCounters();
}

// Keeps all counters at their old amounts until the presents are opened.
void TaskRewardFlow::HoldCounters() const {
    for (auto reward = rewards_.rbegin(); reward != rewards_.rend(); ++reward)
        for (const VisualRewardItem& item : (*reward)->items)
            for (auto* const counter : CountersOf(item.itemAmount.id, services_.viewStack)) {
                if (auto* const lifetime = dynamic_cast<IRewardTransactionTargetLifetime*>(counter))
                    lifetime->Started(item.startAmount, item.endAmount);
                counter->SetAmount(item.startAmount);
            }
}

// Updates the counters of the other views while the top view shows the present, because the amounts
// must agree when it closes.
void TaskRewardFlow::UpdateCountersOfOtherViews(const VisualReward& reward) const {
    const IView* const front = services_.viewStack.TopView();
    for (IView& view : services_.viewStack.Views())
        if (&view != front)
            for (const VisualRewardItem& item : reward.items)
                for (auto* const counter : CountersOf(item.itemAmount.id, view))
                    counter->SetAmount(item.startAmount + reward.AmountOf(item.itemAmount.id));
}

void TaskRewardFlow::ReleaseCounters() const {
    for (const auto& reward : rewards_)
        for (const VisualRewardItem& item : reward->items)
            for (auto* const counter : CountersOf(item.itemAmount.id, services_.viewStack)) {
                counter->SetAmount(item.startAmount + reward->AmountOf(item.itemAmount.id));
                if (auto* const lifetime = dynamic_cast<IRewardTransactionTargetLifetime*>(counter))
                    lifetime->Ended();
            }
}

Routine TaskRewardFlow::Run() {
    if (rewards_.empty()) co_return;  // players can choose while the bar still fills
    const auto self = shared_from_this();
    co_yield OnExit([self] { self->ReleaseCounters(); });
    while (!chooseTaskFlowContext_->AnimateLastCompletedTaskFiber().IsTerminated())
        co_yield NextStep;
    for (const auto& reward : rewards_) {
        const Connection leaving = services_.rewardFlowEvents.RewardFlowRewardsWillAnimate.Connect(
            [this, &reward] { UpdateCountersOfOtherViews(*reward); });
        co_yield ::Run(std::make_shared<AnimateTaskRewardFlow>(services_, reward));
    }
}

// ---------------------------------------------------------------- the list of tasks
GiveTaskRewardsHandler::GiveTaskRewardsHandler(
    const TaskRewardServices& services,
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator,
    ICompletedRewardsEvents& completedRewardsEvents,
    const ITaskProgressionCalculator& taskProgressionCalculator,
    IChooseTaskFlowHandlerRegistry& registry)
    : services_(services),
      completedTaskTypesCalculator_(completedTaskTypesCalculator),
      completedRewardsEvents_(completedRewardsEvents),
      taskProgressionCalculator_(taskProgressionCalculator) {
    registry.Register(*this);
}

void GiveTaskRewardsHandler::Initialize(IChooseTaskFlowContext& context) {
    const ITaskTree& tree = context.TaskTree();
    std::vector<PresentPackage> packages;
    for (const StoryTaskType type :
         completedTaskTypesCalculator_.GetCompletedTaskTypes(tree, context.LastCompletedTaskIds()))
        if (auto package = services_.taskRewardGetter.TryGetRewardForStoryTaskType(
                services_.episodeModel.GetCurrentEpisodeId(), tree, type))
            packages.push_back(std::move(package));
    lastProgress_ = taskProgressionCalculator_.Calculate(tree).Last();
    for (PresentPackage& package :
         services_.recentlyCompletedProgressRewards.IterateRewardsToGiveFromProgress(tree,
                                                                                     lastProgress_))
        packages.push_back(std::move(package));
    services_.paidPresents.RemoveFrom(packages, tree);
    completedRewardsEvents_.CompletedRewardsChanged.Raise(packages);
}

// Grants the presents at once: in this frame the list clears the last completed tasks, and both
// changes must be saved together. Otherwise presents would be lost if the game ended now.
Routine GiveTaskRewardsHandler::FlowStarted(std::shared_ptr<IChooseTaskFlowContext> context) {
    const auto flow =
        std::make_shared<TaskRewardFlow>(services_, context,
                                         completedTaskTypesCalculator_.GetCompletedTaskTypes(
                                             context->TaskTree(), context->LastCompletedTaskIds()),
                                         lastProgress_);
    flow->GiveRewards();
    return ShowRewards(flow);
}

Routine GiveTaskRewardsHandler::ShowRewards(std::shared_ptr<TaskRewardFlow> flow) const {
    co_yield OnExit(
        [&events = completedRewardsEvents_] { events.CompletedRewardsChanged.Raise({}); });
    co_yield ::Run(flow);
}

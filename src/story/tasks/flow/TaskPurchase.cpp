#include "TaskPurchase.h"

#include "IChooseTaskEvents.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryIdConverter.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "economy/visuals/InventoryWidget.h"
#include "foundation/text/format.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/TaskTreeData.h"
#include "story/tasks/model/IFirstTaskEvaluator.h"
#include "story/tasks/model/ITaskCosts.h"
#include "story/tasks/view/TaskViews.h"
#include "ui/views/canvas/ViewFocusAnimator.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

PurchaseTaskController::PurchaseTaskController(const PurchaseTaskServices& services,
                                               const std::string& episodeId,
                                               const StoryTaskData& task, GameItemAmount taskCost)
    : services_(services),
      task_(task),
      taskCost_(std::move(taskCost)),
      inventoryKey_(InventoryIdConverter::GameItemToInventory(ToText(taskCost_.id))),
      commonName_(Format("task {0} {1}", episodeId, task.id)) {}

int PurchaseTaskController::AmountHeld() const {
    return services_.inventoryService.GetAmount(inventoryKey_);
}

// Two devices may do the same task before their progress is merged. Because each payment is noted,
// the merge can return one of the two payments. If the player can't afford the task,
// nothing is paid or noted.
void PurchaseTaskController::PayForTask() {
    if (!CanAffordTask()) return;
    services_.inventoryService.Consume(inventoryKey_, taskCost_.amount,
                                       "Payed for task: " + task_.id);
    Inventory::NoteCommonPresent(services_.userSettings, commonName_,
                                 {{inventoryKey_, -taskCost_.amount}});
}

// ---------------------------------------------------------------- what the player sees
static Routine AskWhetherToPlay(IChooseTaskEvents* events, Ref<NotEnoughCurrencyView> view,
                                ViewAnswer<bool> plays) {
    co_yield WaitUntilAnswered(view, plays);
    // The list below closes too, so it mustn't come forward.
    if (plays.ValueOr(false) && view) view->Root().Add<SuppressViewFocusAnimations>();
    events->NotEnoughCurrency.Raise();
}

Routine PurchaseTaskController::ShowNotEnoughCurrency(EnumeratorResult<bool> didClickPlay) {
    const Ref<NotEnoughCurrencyView> view =
        CreateView<NotEnoughCurrencyView>(NotEnoughCurrencyView::path);
    view->ShowMissing({taskCost_.id, taskCost_.amount - AmountHeld()});
    const ViewAnswer<bool> plays{{view->CloseClicked, false}, {view->PlayClicked, true}};
    co_yield ShowDuring(services_.viewStack, view,
                        AskWhetherToPlay(&services_.chooseTaskEvents, view, plays));
    didClickPlay.value = plays.ValueOr(false);
}

// The inventory only changes when the task is done. Until then, the counters of all open views show
// what will be left, so that none of them jumps back.
Routine PurchaseTaskController::RunSpendAnimation(Ref<Node> targetTransform,
                                                  Ref<IView> targetView) {
    if (!targetTransform) co_return;
    const auto flow =
        services_.spendItemAnimationFlowFactory.Create({.targetTransform = targetTransform,
                                                        .targetView = targetView,
                                                        .cost = taskCost_.amount,
                                                        .currencyId = ToText(taskCost_.id),
                                                        .alreadyAppliedToInventory = false});
    co_yield flow->Run();
    ShowOnCounters(AmountHeld() - taskCost_.amount);
}

void PurchaseTaskController::ShowOnCounters(int amount) const {
    for (const Ref<IView>& view : services_.viewStack.ViewsFromTop())
        if (view)
            for (InventoryWidget* const widget :
                 view->Root().FindAllBelow<InventoryWidget>(Search::All))
                if (widget->SupportsId(ToText(taskCost_.id))) widget->SetAmount(amount);
}

// While the episode's first playable task is open, every task is free. But the list only shows that
// one as free, so the episode shouldn't open any others together with it.
std::shared_ptr<IPurchaseTaskController> PurchaseTaskControllerFactory::Create(
    const StoryTaskData& task) {
    if (!firstTaskEvaluator_.IsCurrentTaskFirstPlayableTask())
        if (auto cost =
                taskCostCalculator_.TryGetCostFromTask(episodeModel_.CurrentEpisode(), task))
            return std::make_shared<PurchaseTaskController>(
                services_, episodeModel_.GetCurrentEpisodeId(), task, std::move(*cost));
    return std::make_shared<FreePurchaseTaskController>(task);
}

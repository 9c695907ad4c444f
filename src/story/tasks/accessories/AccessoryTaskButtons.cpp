#include "AccessoryTaskButtons.h"

#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "persistence/settings/IUserSettings.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/items/ICustomizationItemsModel.h"
#include "story/rendering/textures/TextureWidget.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "story/tasks/view/NewTaskAnimator.h"
#include "ui/languages/L.h"
#include "ui/views/canvas/IViewFocusAnimatorController.h"

static void ShowPicture(const Node& root, const AccessoryTask& task) {
    if (auto* const picture = root.FindBelow<TextureWidget>(Search::All))
        picture->SetTextureId(task.customizableId);
}

static void Fill(ChooseTaskButton& button, const AccessoryTask& task) {
    button.Owner().name = task.category;
    button.Title().Set(L::Get(task.category));
    ShowPicture(button.Owner(), task);
}

void AccessoryTaskFactory::CreateCustomButtons(
    std::shared_ptr<IChooseTaskButtonFactoryContext> context) {
    clicked_.clear();
    for (const AccessoryTask& task : taskRetriever_.GetAccessoryTasks()) {
        auto& button = Assets::Create<ChooseTaskButton>("AccessoryTasks/AccessoryTaskButton",
                                                        context->TaskArea());
        Fill(button, task);
        clicked_.push_back(
            button.Clicked.Connect([this, context, task] { StartTask(*context, task); }));
    }
}

void AccessoryTaskFactory::StartTask(IChooseTaskButtonFactoryContext& context,
                                     const AccessoryTask& task) {
    viewFocusAnimatorController_.DisableNextPushAndPop();
    context.CloseFlow([this, task] {
        clicked_.clear();
        lastPlayedAccessoryTask_ = task;
        flowStack_.Push(taskFlowFactory_.Create(task));
    });
}

void AccessoryTaskFactory::CreateLastCompletedButton(
    std::shared_ptr<IChooseTaskButtonFactoryContext> context) {
    const auto task = std::exchange(lastPlayedAccessoryTask_, std::nullopt);
    if (!task) return;
    auto& button = Assets::Create<LastCompletedTaskButton>(
        "AccessoryTasks/AccessoryTaskButtonLastCompleted", context->TaskArea());
    Fill(*button.Owner().FindBelow<ChooseTaskButton>(), *task);
    lastCompletedTaskButton_ = button;
}

Routine AccessoryTaskFactory::AnimateLastCompletedButton() {
    const auto button = std::exchange(lastCompletedTaskButton_, {});
    if (!button) co_return;
    co_yield button->AnimateOut();
    if (button) button->Owner().Destroy();
}

void AccessoryTaskCardFactory::CreateCards(TaskCardFactoryContext& context) {
    for (const AccessoryTask& task : newAccessoryTaskCollection_.Tasks()) {
        auto& card =
            Assets::Create<NewTaskCard>("AccessoryTasks/NewAccessoryTaskCard", context.cardHolder);
        ShowPicture(card.Owner(), task);
        context.cards.push_back(&card);
    }
    newAccessoryTaskCollection_.Clear();
}

AffordableAccessoryTaskProvider::AffordableAccessoryTaskProvider(
    IAccessoryTaskRetriever& accessoryTaskRetriever, IAccessoryTaskFlowEvents& flowEvents,
    ICustomizationItemsModel& customizationItemsModel,
    IChooseCustomizationFlowEvents& customizationFlowEvents, IUserSettings& userSettings,
    IAffordableTaskCountWidgetProviderFactory& registry)
    : accessoryTaskRetriever_(accessoryTaskRetriever),
      taskEnded_(flowEvents.Ended.Connect([this] { Changed.Raise(); })),
      amountChanged_(customizationItemsModel.AmountChanged.Connect(
          [this](const std::string&, int, int) { Changed.Raise(); })),
      choiceEnded_(customizationFlowEvents.FlowEnded.Connect(
          [this](const SharedCustomizable&, OpenedBy) { Changed.Raise(); })),
      synced_(userSettings.SettingsSynced.Connect([this] { Changed.Raise(); })) {
    registry.Register(*this);
}

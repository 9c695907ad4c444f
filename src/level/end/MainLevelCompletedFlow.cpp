#include "MainLevelCompletedFlow.h"

#include "Aftermath.h"
#include "ILevelCompletedRewards.h"
#include "LevelCompletedBreakerView.h"
#include "LevelCompletedRewardReminder.h"
#include "LevelCompletedViewController.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "level/rewards/ILevelRewardsModel.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/ILevelSessionData.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "liveops/events/ICollectionEventRewards.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/views/stack/IViewPresentation.h"

#include <cmath>

static constexpr LogCategory levelCompleted{"LevelCompleted"};

// ---------------------------------------------------------------- as soon as it is won
bool MainLevelCompletedFlow::IsKnown(const std::string& item) const {
    if (s_.inventory.GetMetaData(item)) return true;
    Log::Error(levelCompleted, "A won level can't pay \"{0}\": there is no such item", item);
    return false;
}

// Presents, and what events pay, are given by then and shown later.
int MainLevelCompletedFlow::ShownAmount(const std::string& item) const {
    const GameItemId id{"Inventory", item};
    return s_.inventory.GetAmount(item) - s_.present.AmountToShow(id) -
           s_.eventRewards.AmountToShow(id);
}

void MainLevelCompletedFlow::GiveRewards(const LevelPlayingContext& context) {
    const auto rewards = s_.levelCompletedRewards.FindRewards(context, true);
    if (rewards.empty())
        Log::Warning(levelCompleted, "Levels of the kind {0} pay nothing",
                     context.GetFullContextKey());
    for (const auto& [item, amount] : rewards) {
        if (!IsKnown(item)) continue;
        const int held = ShownAmount(item);
        s_.inventory.Add(item, amount, "levelCompleted");
        s_.visualReminders.AddReminder(
            std::make_shared<LevelCompletedRewardReminder>(item, held, amount));
        if (item == InventoryItem::Coin) preAftermathCoins_ = amount;
    }
    s_.eventRewards.Give();
}

// ---------------------------------------------------------------- after the board
// Where several entries pay coins, the first one shows them.
void MainLevelCompletedFlow::AddCoins(int amount) {
    if (amount < 1) return;
    const int held = ShownAmount(InventoryItem::Coin);
    s_.inventory.Add(InventoryItem::Coin, amount, "aftermath");
    for (const auto& reward : s_.visualReminders.GetReminders<LevelCompletedRewardReminder>())
        if (reward->ItemId() == InventoryItem::Coin)
            return reward->SetAddedAmount(reward->AddedAmount() + amount);
    s_.visualReminders.AddReminder(
        std::make_shared<LevelCompletedRewardReminder>(InventoryItem::Coin, held, amount));
}

// In single precision, halves to the even number.
void MainLevelCompletedFlow::Multiply(const std::string& item, float factor) {
    constexpr float nothing = 1.01f;
    if (factor <= nothing) return;
    for (const auto& reward : s_.visualReminders.GetReminders<LevelCompletedRewardReminder>()) {
        if (reward->ItemId() != item) continue;
        const auto added = float(reward->AddedAmount());
        const int extra = int(std::nearbyint(factor * added - added));
        s_.inventory.Add(item, extra, "levelCompletedMultiplier");
        reward->Multiply(int(std::nearbyint(factor)), extra);
    }
}

void MainLevelCompletedFlow::AddFinalRewards(const LevelPlayingContext& context,
                                             int finalCoinReward) {
    AddCoins(finalCoinReward);
    for (const auto& [item, factor] : s_.levelCompletedRewards.FindMultipliers(context, true))
        Multiply(item, factor);
    s_.eventRewards.CountFromNow();
    KorvanePlayerPrefs::WriteWithThisFrame();
}

// ---------------------------------------------------------------- the screen
Routine MainLevelCompletedFlow::Run(LevelPlayingContext context,
                                    ILevelSessionDataWriter& dataWriter,
                                    ILevelAttemptViewController& levelAttemptViewController) {
    return ShowEnd(std::move(context), &dataWriter, &levelAttemptViewController);
}

// A touch ends what is seen, never what is paid. Whoever ends the level ends it first: what flies
// holds pieces of the board.
Routine MainLevelCompletedFlow::Celebrate(Aftermath* aftermath) const {
    auto& shown = CreateView<LevelCompletedBreakerView>(LevelCompletedBreakerView::path);
    const Ref<LevelCompletedBreakerView> view = shown;
    s_.viewPresentation.ShowView(shown);
    const auto visuals = std::make_shared<Fiber>();
    co_yield OnExit([view, visuals, presentation = &s_.viewPresentation] {
        visuals->Terminate();
        if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
    });
    std::vector<Routine> feast;
    feast.push_back(view->PlayBreakerAnimation());
    feast.push_back(aftermath->Run(preAftermathCoins_));
    visuals->Start(FiberHelper::RunSerial(std::move(feast)));
    const Connection skipped = view->Skipped.Connect([visuals, this] {
        s_.hapticFeedback.StartHapticFeedback(HapticFeedbackType::Medium);
        visuals->Terminate();
    });
    while (view && !visuals->IsTerminated()) co_yield NextStep;
}

Routine MainLevelCompletedFlow::ShowEnd(LevelPlayingContext context,
                                        ILevelSessionDataWriter* dataWriter,
                                        ILevelAttemptViewController* levelAttemptViewController) {
    IGameboardFacade& gameboard = dataWriter->GetCustomData<GameboardGetter>()->gameboard;
    gameboard.BoardInput().DisableInput();
    {
        Aftermath aftermath(gameboard, *levelAttemptViewController);
        aftermath.PrecalculatePiecesToSpawn();
        co_yield Celebrate(&aftermath);
        AddFinalRewards(context, aftermath.FinalCoinReward());
    }
    co_yield levelAttemptViewController->AnimateOut();
    const auto controller = s_.completedViewControllerFactory.Create(context);
    EnumeratorResult<LevelEndAction> action;
    co_yield controller->Run(s_.completedSequencesFactory, context, action);
    SetEndAction(*dataWriter, action);
}

/*
 * Runs one view before a level from opening to result: which boosters are shown, what the player
 * picks, and what goes into the attempt data. RunView opens the view, waits for a decision and for
 * running ads, and only on Play records and consumes the boosters. Meanwhile events and fibers
 * change boosters_ and state_, and ShowBoosters redraws the view from the lists. Rewards from ads
 * go into the attempt data as they arrive, while picked boosters are taken from the inventory at
 * the very end.
 */
#include "MainPreGameViewController.h"

#include "AddBoostersData.h"
#include "PreGameBoosters.h"
#include "economy/grants/GameItemId.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "economy/times/IUnlimitedItemsService.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/next/ILevelInfo.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/PreAttemptData.h"
#include "liveops/ads/rewarded/view/IRewardedAdsViewController.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"

namespace {
void AddUnique(std::vector<std::string>& list, const std::string& id) {
    if (!Contains(list, id)) list.push_back(id);
}
}  // namespace

MainPreGameViewController::MainPreGameViewController(const MainPreGameServices& services)
    : services_(services), offeredBoosters_(PreGameBoosters(services.boosters)) {}

// ---------------------------------------------------------------- running the view
Routine MainPreGameViewController::Run(PreAttemptData& preAttemptData,
                                       ILevelSessionDataWriter& sessionData,
                                       EnumeratorResult<bool> wasAbandoned) {
    // The routine keeps using this controller and both pointers, so all three must outlive it.
    return RunView(&preAttemptData, &sessionData, std::move(wasAbandoned));
}

void MainPreGameViewController::OpenView(const ILevelSessionDataWriter& session) {
    const ILevelInfo& info = *session.GetCustomData<ILevelInfo>();
    // Has to be set before RefreshBoosters, which uses it to find the locked boosters.
    levelNumber_ = info.LumoraLevel().LevelNumber();
    RefreshBoosters();
    view_ = CreateView<MainPreGameView>(MainPreGameView::path);
    services_.viewPresentation.ShowView(*view_);
    view_->Initialize(info, offeredBoosters_);
    view_->ShowGoals(session.GetCustomData<GameboardGetter>()->gameboard);
    ShowBoosters();
    // The buttons get their states first and are then hidden, until the opening animation brings
    // them in.
    view_->HideAll();
    StartUnlimitedTimers();
}

Routine MainPreGameViewController::RunView(PreAttemptData* data,
                                           const ILevelSessionDataWriter* session,
                                           EnumeratorResult<bool> wasAbandoned) {
    // Abandoned is the default, so that an end without Play, such as a view lost before a
    // decision, counts as leaving.
    wasAbandoned.value = true;
    const auto ads = services_.rewardedAdsViewControllerFactory.CreateForAdSequence();
    co_yield OnExit([this, ads] {
        ads->CleanUp();
        connections_.clear();
        unlimitedFibers_.clear();
        if (view_) services_.viewPresentation.CloseAndDestroyView(*view_, Animate::Yes);
    });
    OpenView(*session);
    ads->SetupView(*view_);
    // Kept apart from connections_, so that it lasts until the routine ends and still catches
    // rewards of an ad that finishes after the decision.
    const Connection rewarded =
        ads->RewardsReceived.Connect([this, data](const std::vector<GameItemAmount>& rewards) {
            hasAdRewards_ = true;
            AddRewards(*data, rewards);
        });
    co_yield WaitForDecision();
    co_yield ads->WaitForAnyRunningAds();
    // Has to come before the boosters are consumed: an inventory change would otherwise refresh
    // and redraw them halfway through.
    connections_.clear();
    if (state_ == MainPreGameViewState::Play) {
        wasAbandoned.value = false;
        UpdateResultData(*data);
        ConsumePickedBoosters();
    }
}

// True once the player has decided, and no purchase or question is open any more.
bool MainPreGameViewController::IsDecided() const {
    // A refill that is still open delays even a press on Play, so its booster can still join the
    // picks. A missing view ends the wait without a decision.
    return (state_ != MainPreGameViewState::Undetermined || !view_) &&
           boosterRefillFiber_.IsTerminated() && exitFiber_.IsTerminated();
}

Routine MainPreGameViewController::WaitForDecision() {
    connections_.push_back(services_.inventoryManager.InventoryChanged.Connect([this](const auto&) {
        RefreshBoosters();
        ShowBoosters();
    }));
    connections_.push_back(view_->Exit.Connect([this] { HandleExit(); }));
    connections_.push_back(view_->Play.Connect([this] { state_ = MainPreGameViewState::Play; }));
    connections_.push_back(view_->ClickedBooster.Connect(
        [this](const std::string& booster) { HandleBoosterClicked(booster); }));
    // Stepped by hand in the loop below, so that clicks are handled while the buttons are still
    // coming in.
    Fiber opening(view_->RunOpenViewVisuals(), FiberBucket::Manual);
    while (!IsDecided()) {
        opening.Step();
        co_yield NextStep;
    }
}

// ---------------------------------------------------------------- the state of the boosters
void MainPreGameViewController::RefreshBoosters() {
    for (const IBoosterDefinition* const booster : offeredBoosters_) {
        const std::string& id = booster->MetaData().id;
        // A refresh only adds to these lists, and it runs at each inventory change, so ids already
        // listed must be left out.
        if (IsLockedAt(*booster, levelNumber_)) AddUnique(boosters_.locked, id);
        if (booster->HasUnlimited() && !Contains(boosters_.unlimited, id))
            boosters_.unlimited.push_back(id);
        else if (booster->HasFreeToken())
            AddUnique(boosters_.free, id);
    }
    RefreshAvailable();
}

void MainPreGameViewController::RefreshAvailable() {
    for (const IBoosterDefinition* const booster : offeredBoosters_) {
        const std::string& id = booster->MetaData().id;
        if (!Contains(boosters_.locked, id) && !Contains(boosters_.unlimited, id))
            boosters_.available[id] = services_.inventoryManager.GetAmount(id);
    }
}

void MainPreGameViewController::ShowBoosters() const {
    if (view_) view_->UpdateBoosterState(boosters_);
}

void MainPreGameViewController::StartUnlimitedTimers() {
    for (const IBoosterDefinition* const booster : offeredBoosters_)
        if (booster->HasUnlimited())
            unlimitedFibers_.emplace_back(RunUnlimitedTimer(booster->MetaData().id));
}

Routine MainPreGameViewController::RunUnlimitedTimer(std::string booster) {
    while (view_) {
        // An id of "A" is looked up as "A_Unlimited". The remaining time is read anew each round,
        // so no error builds up from the waits.
        const auto left = services_.unlimitedItems.GetTimeLeft(booster + "_Unlimited");
        if (left.ticks <= 0) break;
        view_->UpdateUnlimitedTimers(booster, int(left.Seconds()));
        co_yield FiberHelper::Wait(1);
    }
    // When the time is up the booster gets an amount and can be picked by a click, unless it is
    // also locked or free. An amount that is already there is kept.
    std::erase(boosters_.unlimited, booster);
    boosters_.available.try_emplace(booster, services_.inventoryManager.GetAmount(booster));
    ShowBoosters();
}

// ---------------------------------------------------------------- picking
void MainPreGameViewController::HandleBoosterClicked(const std::string& booster) {
    // These can't be toggled: a locked booster can't be used yet, and unlimited and free ones join
    // the level without being picked.
    if (Contains(boosters_.locked, booster) || Contains(boosters_.unlimited, booster) ||
        Contains(boosters_.free, booster))
        return;
    // Erasing doubles as the test: 1 means that this click took back an earlier pick, 0 that it is
    // meant to pick. With none in the inventory, a refill is offered instead.
    if (std::erase(boosters_.picked, booster) == 0) {
        if (services_.inventoryManager.GetAmount(booster) < 1) return Refill(booster);
        boosters_.picked.push_back(booster);
    }
    ShowBoosters();
}

static Routine RunPreGameRefill(std::shared_ptr<IBoosterRefiller> refiller,
                                IBoosterDefinition* booster,
                                std::function<void(const RefillData&)> onDone) {
    // The routine's own shared_ptr keeps the refiller alive until the refill is over.
    co_yield refiller->TryAndRefill(*booster, std::move(onDone));
}

void MainPreGameViewController::Refill(const std::string& booster) {
    // One refill at a time; further clicks on empty boosters are ignored until it ends.
    if (!boosterRefillFiber_.IsTerminated()) return;
    boosterRefillFiber_.Start(RunPreGameRefill(services_.boosterRefillerFactory.Create(),
                                               services_.boosters.GetBoosterDefinition(booster),
                                               [this, booster](const RefillData& refill) {
                                                   // After a success the booster counts as picked
                                                   // without another click; a failed refill changes
                                                   // nothing here.
                                                   if (!refill.succeeded) return;
                                                   RefreshAvailable();
                                                   AddUnique(boosters_.picked, booster);
                                                   ShowBoosters();
                                               }));
}

// ---------------------------------------------------------------- leaving
void MainPreGameViewController::HandleExit() {
    if (!exitFiber_.IsTerminated()) return;
    if (hasAdRewards_)
        exitFiber_.Start(WarnBeforeExit());
    else
        state_ = MainPreGameViewState::Exit;
}

Routine MainPreGameViewController::WarnBeforeExit() {
    const EnumeratorResult<bool> cancels;
    co_yield view_->ShowWarningOnExit(L::Get("You will lose ad rewards by exiting!"), cancels);
    // Undetermined lets WaitForDecision go on, so after a cancel the player can still change the
    // picks.
    state_ = cancels ? MainPreGameViewState::Undetermined : MainPreGameViewState::Exit;
}

// ---------------------------------------------------------------- what is added to the board
void MainPreGameViewController::AddRewards(PreAttemptData& data,
                                           const std::vector<GameItemAmount>& rewards) {
    auto& boosters = data.GetData<AddBoostersData>();
    auto& moves = data.GetData<AddMovesData>();
    // Amounts add up over several ads: 2 moves and later 3 raise movesToAdd by 5.
    for (const auto& [id, amount] : rewards)
        if (id.item == InventoryItem::Moves)
            moves.movesToAdd += amount;
        else
            boosters.AddAdBoosters(id.item, amount);
}

void MainPreGameViewController::UpdateResultData(PreAttemptData& data) const {
    auto& chosen = data.GetData<AddBoostersData>();
    for (const IBoosterDefinition* const booster : offeredBoosters_) {
        const std::string& id = booster->MetaData().id;
        if (Contains(boosters_.unlimited, id) || Contains(boosters_.free, id) ||
            Contains(boosters_.picked, id))
            chosen.AddPregameBoosters(id, 1);
    }
}

void MainPreGameViewController::ConsumePickedBoosters() const {
    // Unlimited and free boosters aren't taken from the inventory, even if they were picked before
    // they became so. With A unlimited and B picked, both go into the attempt data but only one B
    // is consumed.
    for (const std::string& id : boosters_.picked)
        if (!Contains(boosters_.unlimited, id) && !Contains(boosters_.free, id))
            services_.inventoryManager.Consume(id, 1, "preGame");
}

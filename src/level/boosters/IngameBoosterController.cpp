#include "IngameBoosterController.h"

#include "BoosterFlow.h"
#include "IBoosterStateInfo.h"
#include "IInGameBoosterPanelComponent.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "economy/items/IInventoryManager.h"
#include "foundation/log/log.h"
#include "level/start/IBoosterModel.h"

static constexpr LogCategory boostersLog{"Boosters"};

IngameBoosterController::IngameBoosterController(const Services& services,
                                                 IGameboardFacade& gameboard,
                                                 IInGameBoosterPanelComponent& inGameBoosterPanel,
                                                 IBoosterStateInfo& boosterStateInfo)
    : services_(services),
      gameboard_(gameboard),
      panel_(inGameBoosterPanel),
      boosterStateInfo_(boosterStateInfo) {}

IngameBoosterController::~IngameBoosterController() {
    fiber_.Terminate();
    if (panel_) panel_->DetachFromBoard();
}

// Leaves out boosters that are picked before a level, and those that boards don't support.
void IngameBoosterController::Initialize() {
    std::vector<IBoosterDefinition*> offered;
    for (const auto& booster : services_.boosters.Boosters()) {
        const BoosterMetaData& data = booster->MetaData();
        if (data.preGame) continue;
        if (gameboard_.BoosterUtility()->TryGetBooster(data.id))
            offered.push_back(booster.get());
        else
            Log::Warning(boostersLog, "Boards don't support the booster \"{0}\"", data.id);
    }
    panel_->SetupBoosterButtons(std::move(offered), *gameboard_.BoosterUtility(),
                                boosterStateInfo_);
    clicked_ = panel_->BoosterButtonClicked.Connect(
        [this](const std::string& boosterId) { OnInGameBoosterButtonClicked(boosterId); });
}

void IngameBoosterController::OnInGameBoosterButtonClicked(const std::string& boosterId) {
    if (!boosterStateInfo_.CanPerformAction(boosterId)) return;
    IBoosterDefinition& booster = *services_.boosters.GetBoosterDefinition(boosterId);
    const bool isFree = gameboard_.BoosterUtility()->IsBoosterFree(boosterId);
    if (!isFree && services_.inventory.GetAmount(boosterId) < 1)
        Refill(booster);
    else
        Use(booster, isFree);
}

static Routine RunRefill(std::shared_ptr<IBoosterRefiller> refiller, IBoosterDefinition* booster,
                         IBoardInput* input, Ref<IInGameBoosterPanelComponent> panel) {
    input->DisableInput();
    co_yield OnExit([input, panel] {
        input->EnableInput();
        if (panel) panel->UpdateButtons();
    });
    co_yield refiller->TryAndRefill(*booster, {});
}

void IngameBoosterController::Refill(IBoosterDefinition& booster) {
    fiber_.Start(RunRefill(services_.boosterRefillerFactory.Create(), &booster,
                           &gameboard_.BoardInput(), panel_));
}

// A booster that is free when the player chooses it stays free, whatever happens before it acts.
void IngameBoosterController::Use(IBoosterDefinition& booster, bool isFree) {
    const auto take = [this, id = booster.MetaData().id, isFree] {
        boosterStateInfo_.isBoosterFlowRunning = true;
        if (!isFree) services_.inventory.Consume(id, 1, "inGameBooster");
    };
    const auto flow = std::make_shared<BoosterFlow>(
        booster, gameboard_, *panel_,
        BoosterFlow::Callbacks{take, [this] { boosterStateInfo_.isBoosterFlowRunning = false; }});
    fiber_.Start(flow->Run());
}

#include "MasterMindPlayFlow.h"

#include "MasterMindView.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "minigames/codes/MasterMindModel.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

Routine MasterMindPlayFlow::Run() {
    runId_ = services_.setup.RunId();
    if (runId_.empty() || !assets_.AreAssetsAvailable()) return {};
    services_.model.EnsureValidStage();
    view_ = assets_.Get().CreateMasterMindView();
    Refresh();
    Connect();
    return ShowDuring(services_.viewPresentation, view_, RunUntilClosed());
}

void MasterMindPlayFlow::Refresh() {
    shownStage_ = services_.model.CurrentStage();
    shownGuess_ = services_.model.CurrentGuess();
    view_->SetupGuess(services_.model, assets_.Get());
}

// False if a merge or a command has changed the stage or the row.
bool MasterMindPlayFlow::IsUpToDate() const {
    return shownStage_ == services_.model.CurrentStage() &&
           shownGuess_ == services_.model.CurrentGuess();
}

void MasterMindPlayFlow::Connect() {
    connections_.push_back(view_->CloseRequested.Connect([this] { OnCloseRequested(); }));
    connections_.push_back(view_->StagesRequested.Connect([this] {
        if (dialogs_.IsDone()) dialogs_.Run(ShowStages());
    }));
    connections_.push_back(
        view_->Choices().PieceChosen.Connect([this](int color) { OnPieceChosen(color); }));
    connections_.push_back(view_->Guess().RemovePieceRequested.Connect([this](int place) {
        if (view_->isBusy) return;
        services_.model.RemoveFromCurrentGuess(place);
        Refresh();
    }));
}

// Leaving the last visit costs the thread that is left. If it's enough for another guess, the first
// press only says so again.
void MasterMindPlayFlow::OnCloseRequested() {
    const bool canGoOn =
        isLast_ == IsLastVisit::Yes && services_.model.HasEnoughEnergyToCompleteGuess();
    if (canGoOn && !std::exchange(wasWarned_, true)) return view_->ShowLastChance();
    shouldQuit_ = true;
}

void MasterMindPlayFlow::OnPieceChosen(int color) {
    if (view_->isBusy || !services_.model.IsGuessIncomplete()) return;
    if (services_.model.Energy() < 1) return view_->ShowNoEnergy(isLast_ == IsLastVisit::Yes);
    services_.model.AddToCurrentGuess(color);
    Refresh();
}

bool MasterMindPlayFlow::IsStillOpen() const {
    return view_ && !shouldQuit_ && services_.setup.RunId() == runId_;
}

Routine MasterMindPlayFlow::RunUntilClosed() {
    if (isLast_ == IsLastVisit::Yes) view_->ShowLastChance();
    while (IsStillOpen()) {
        view_->ShowEnergy(services_.model.Energy());
        dialogs_.Step();
        const Routine next = FindNextStep();
        view_->isBusy = bool(next);
        if (next)
            co_yield next;
        else
            co_yield NextStep;
    }
    connections_.clear();
}

Routine MasterMindPlayFlow::FindNextStep() {
    if (!IsUpToDate()) {
        services_.model.EnsureValidStage();
        Refresh();
    }
    const bool wasWon = services_.model.HasWonCurrentStage();
    if (services_.model.AreAllStagesComplete() || (!wasWon && services_.model.IsGuessIncomplete()))
        return {};
    const MasterMindGuessResult result =
        wasWon ? MasterMindGuessResult() : services_.model.SubmitCurrentGuess();
    return ShowAnswer(result, services_.model.HasWonCurrentStage()
                                  ? std::optional(GiveRewardsToPlayer())
                                  : std::nullopt);
}

// Grants the reward and starts the next stage before anything is shown, because the player may
// leave, or the run may end.
MasterMindPlayFlow::WonStage MasterMindPlayFlow::GiveRewardsToPlayer() const {
    const int stage = services_.model.CurrentStage();
    const GameItemsPackage rewards = services_.setup.GetSetup().GetRewards(stage);
    WonStage won{.isFinal = stage >= services_.model.NumStages() - 1};
    const auto advance = [this] { services_.model.AdvanceToNextStage(); };
    if (rewards.items.empty())
        advance();
    else
        won.paid = PayReward(services_.visualRewardFactory, services_.distributor,
                             {{rewards, "master-mind", Format("{0} {1}", runId_, stage)}}, advance);
    return won;
}

// The model already has the next row, so this shows the given result.
Routine MasterMindPlayFlow::ShowAnswer(MasterMindGuessResult result, std::optional<WonStage> won) {
    constexpr float toLookAt = 0.7f;  // "Roll" in MasterMindPiece.json takes as long
    if (result.IsValid())
        co_yield FiberHelper::RunWhile(FiberHelper::RunSerial({view_->Guess().ShowAnswer(result),
                                                               FiberHelper::Wait(toLookAt)}),
                                       [this] { return IsStillOpen(); });
    else if (result.Result == MasterMindGuessResult::Duplicate)
        view_->ShowDuplicateGuess();
    if (won && view_) co_yield ShowWonStage(*won);
    if (IsStillOpen()) Refresh();
}

Routine MasterMindPlayFlow::ShowWonStage(WonStage won) const {
    view_->OpenBox();
    if (!won.paid) co_return;
    co_yield FiberHelper::Wait(0.5f);  // until the lid is up: see "Open" in MasterMindView.json
    if (view_)
        co_yield RunFlow(won.isFinal ? services_.rewardFlowFactory.CreateFlow(won.paid)
                                     : services_.rewardFlowFactory.CreateFloatAwayFlow(
                                           won.paid, view_->RewardsAnchor()));
}

Routine MasterMindPlayFlow::ShowStages() const {
    std::vector<GameItemsPackage> rewards;
    for (const MasterMindStageSetup& stage : services_.setup.GetSetup().Stages)
        rewards.push_back(stage.Reward);
    MasterMindProgressView& view = assets_.Get().CreateMasterMindProgressView();
    view.Init(services_.icons, rewards, services_.model.CurrentStage());
    co_yield ShowUntil(services_.viewPresentation, view, view.CloseClicked);
}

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
    runId_ = s_.setup.RunId();
    if (runId_.empty() || !assets_.AreAssetsAvailable()) return {};
    s_.model.EnsureValidStage();
    view_ = assets_.Get().CreateMasterMindView();
    Refresh();
    Connect();
    return ShowDuring(s_.viewPresentation, view_, Stay());
}

void MasterMindPlayFlow::Refresh() {
    shownStage_ = s_.model.CurrentStage();
    shownGuess_ = s_.model.CurrentGuess();
    view_->SetupGuess(s_.model, assets_.Get());
}

// False if a merge or a command has changed the stage or the row.
bool MasterMindPlayFlow::IsUpToDate() const {
    return shownStage_ == s_.model.CurrentStage() && shownGuess_ == s_.model.CurrentGuess();
}

void MasterMindPlayFlow::Connect() {
    connections_.push_back(view_->CloseRequested.Connect([this] { shouldQuit_ = true; }));
    connections_.push_back(view_->StagesRequested.Connect([this] {
        if (dialogs_.IsDone()) dialogs_.Run(ShowStages());
    }));
    connections_.push_back(
        view_->Choices().PieceChosen.Connect([this](int color) { OnPieceChosen(color); }));
    connections_.push_back(view_->Guess().RemovePieceRequested.Connect([this](int place) {
        if (view_->isBusy) return;
        s_.model.RemoveFromCurrentGuess(place);
        Refresh();
    }));
}

void MasterMindPlayFlow::OnPieceChosen(int color) {
    if (view_->isBusy || !s_.model.IsGuessIncomplete()) return;
    if (s_.model.Energy() < 1) return view_->ShowNoEnergy();
    s_.model.AddToCurrentGuess(color);
    Refresh();
}

bool MasterMindPlayFlow::GoesOn() const {
    return view_ && !shouldQuit_ && s_.setup.RunId() == runId_;
}

Routine MasterMindPlayFlow::Stay() {
    if (s_.setup.GetSecondsLeft() < 1 && s_.model.Energy() > 0) view_->ShowLastChance();
    while (GoesOn()) {
        view_->ShowEnergy(s_.model.Energy());
        dialogs_.Step();
        const Routine next = NextThing();
        view_->isBusy = bool(next);
        if (next)
            co_yield next;
        else
            co_yield NextStep;
    }
    connections_.clear();
}

Routine MasterMindPlayFlow::NextThing() {
    if (!IsUpToDate()) {
        s_.model.EnsureValidStage();
        Refresh();
    }
    const bool wasWon = s_.model.HasWonCurrentStage();
    if (s_.model.AreAllStagesComplete() || (!wasWon && s_.model.IsGuessIncomplete())) return {};
    const MasterMindGuessResult result =
        wasWon ? MasterMindGuessResult() : s_.model.SubmitCurrentGuess();
    return ShowAnswer(result, s_.model.HasWonCurrentStage() ? std::optional(GiveRewardsToPlayer())
                                                            : std::nullopt);
}

// Grants the reward and starts the next stage before anything is shown, because the player may
// leave, or the run may end.
MasterMindPlayFlow::WonStage MasterMindPlayFlow::GiveRewardsToPlayer() const {
    const int stage = s_.model.CurrentStage();
    const GameItemsPackage rewards = s_.setup.GetSetup().GetRewards(stage);
    WonStage won{.isFinal = stage >= s_.model.NumStages() - 1};
    const auto advance = [this] { s_.model.AdvanceToNextStage(); };
    if (rewards.items.empty())
        advance();
    else
        won.paid = PayReward(s_.visualRewardFactory, s_.distributor,
                             {{rewards, "master-mind", Format("{0} {1}", runId_, stage)}}, advance);
    return won;
}

// The model already has the next row, so this shows the given result.
Routine MasterMindPlayFlow::ShowAnswer(MasterMindGuessResult result, std::optional<WonStage> won) {
    constexpr float toLookAt = 0.7f;
    if (result.IsValid())
        co_yield FiberHelper::RunWhile(FiberHelper::RunSerial({view_->Guess().ShowAnswer(result),
                                                               FiberHelper::Wait(toLookAt)}),
                                       [this] { return GoesOn(); });
    else if (result.Result == MasterMindGuessResult::Duplicate)
        view_->ShowDuplicateGuess();
    if (won && view_) co_yield ShowWonStage(*won);
    if (GoesOn()) Refresh();
}

Routine MasterMindPlayFlow::ShowWonStage(WonStage won) const {
    view_->OpenBox();
    if (!won.paid) co_return;
    co_yield FiberHelper::Wait(0.5f);
    if (view_)
        co_yield RunFlow(won.isFinal ? s_.rewardFlowFactory.CreateFlow(won.paid)
                                     : s_.rewardFlowFactory.CreateFloatAwayFlow(
                                           won.paid, view_->RewardsAnchor()));
}

Routine MasterMindPlayFlow::ShowStages() const {
    std::vector<GameItemsPackage> rewards;
    for (const MasterMindStageSetup& stage : s_.setup.GetSetup().Stages)
        rewards.push_back(stage.Reward);
    MasterMindProgressView& view = assets_.Get().CreateMasterMindProgressView();
    view.Init(s_.icons, rewards, s_.model.CurrentStage());
    return ShowUntil(s_.viewPresentation, view, view.CloseClicked);
}

#include "MasterMindPlayFlow.h"

#include "MasterMindView.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "minigames/codes/MasterMindModel.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/PayReward.h"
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

// A merge or a command may have brought another stage.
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
    if (s_.model.AreAllStagesComplete()) return {};
    if (s_.model.HasWonCurrentStage()) return GiveRewardsToPlayer();
    return s_.model.IsGuessIncomplete() ? Routine() : ShowAnswer(s_.model.SubmitCurrentGuess());
}

// The model is ahead: it has the next row already.
Routine MasterMindPlayFlow::ShowAnswer(MasterMindGuessResult result) {
    constexpr float toLookAt = 0.7f;
    if (result.IsValid())
        co_yield FiberHelper::RunWhile(FiberHelper::RunSerial({view_->Guess().ShowAnswer(result),
                                                               FiberHelper::Wait(toLookAt)}),
                                       [this] { return GoesOn(); });
    else if (result.Result == MasterMindGuessResult::Duplicate)
        view_->ShowDuplicateGuess();
    if (GoesOn() && !s_.model.HasWonCurrentStage()) Refresh();
}

// It pays and goes on in one call; what is seen of it takes longer.
Routine MasterMindPlayFlow::GiveRewardsToPlayer() {
    const int stage = s_.model.CurrentStage();
    const GameItemsPackage rewards = s_.setup.GetSetup().GetRewards(stage);
    const bool isFinal = stage >= s_.model.NumStages() - 1;
    const auto advance = [this] { s_.model.AdvanceToNextStage(); };
    view_->OpenBox();
    if (rewards.items.empty()) {
        advance();
    } else {
        const PaidReward paid =
            PayReward(s_.visualRewardFactory, s_.distributor,
                      {{rewards, "master-mind", Format("{0} {1}", runId_, stage)}}, advance);
        co_yield FiberHelper::Wait(0.5f);
        if (view_)
            co_yield RunFlow(
                isFinal ? s_.rewardFlowFactory.CreateFlow(paid)
                        : s_.rewardFlowFactory.CreateFloatAwayFlow(paid, view_->RewardsAnchor()));
    }
    if (GoesOn()) Refresh();
}

Routine MasterMindPlayFlow::ShowStages() const {
    std::vector<GameItemsPackage> rewards;
    for (const MasterMindStageSetup& stage : s_.setup.GetSetup().Stages)
        rewards.push_back(stage.Reward);
    MasterMindProgressView& view = assets_.Get().CreateMasterMindProgressView();
    view.Init(s_.icons, rewards, s_.model.CurrentStage());
    return ShowUntil(s_.viewPresentation, view, view.CloseClicked);
}

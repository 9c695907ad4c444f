#include "MasterMindView.h"

#include "MasterMindAssets.h"
#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "minigames/codes/MasterMindModel.h"
#include "rewards/core/IRewardIconFactory.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/texts/FloatAwayText.h"

MasterMindPiece& MasterMindAssetModel::CreateMasterMindPiece(Node& parent) const {
    auto& piece = Create<MasterMindPiece>("MasterMindPiece", parent);
    piece.Owner().SetLayerRecursively(parent.layer);
    return piece;
}
MasterMindProgressView& MasterMindAssetModel::CreateMasterMindProgressView() const {
    return Create<MasterMindProgressView>("MasterMindProgressView");
}
MasterMindView& MasterMindAssetModel::CreateMasterMindView() const {
    return Create<MasterMindView>("MasterMindView");
}

// ---------------------------------------------------------------- the box
void MasterMindView::Members(MemberList& m) {
    m("choices", choicesPanel_);
    m("guess", currentGuessPanel_);
    m("history", historyPanel_);
    m("guessFeedback", guessFeedback_);
    m("choicesFeedback", choicesFeedback_);
    m("energy", energyDisplay_);
    m("stage", stageDisplay_);
    m("played", played_, "Shown while there is a stage to solve");
    m("completed", allPuzzlesComplete_, "Shown after the last stage");
    m("rewardsAnchor", rewardsAnchor_);
    m("box", box_, "Plays \"Shut\" and \"Open\"");
    m("opens", opens_, "Called when the box opens, for its sound");
}

void MasterMindView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseRequested.Raise(); });
    a("InvokeStages", [this] { StagesRequested.Raise(); });
}

void MasterMindView::SetupGuess(const MasterMindModel& model,
                                const MasterMindAssetModel& assets) const {
    const bool isOver = model.AreAllStagesComplete();
    const int stages = model.NumStages();
    stageDisplay_->Set(Format("{0}/{1}", isOver ? stages : model.CurrentStage() + 1, stages));
    allPuzzlesComplete_->SetActive(isOver);
    played_->SetActive(!isOver);
    historyPanel_->Show(model, assets);
    choicesPanel_->Show(model, assets);
    currentGuessPanel_->Show(model, assets);
    box_->Play(isOver ? "Open" : "Shut");
}

void MasterMindView::OpenBox() const {
    box_->Play("Open");
    opens_.Run(Owner());
}

void MasterMindView::ShowEnergy(int energy) {
    if (std::exchange(shownEnergy_, energy) != energy) energyDisplay_->Set(std::to_string(energy));
}

void MasterMindView::ShowDuplicateGuess() const {
    guessFeedback_->ShowMessage(L::Get("Already tried this order"));
}

// Levels that are won after the last visit bring no thread.
void MasterMindView::ShowNoEnergy(bool isLastVisit) const {
    choicesFeedback_->ShowMessage(isLastVisit ? L::Get("That was your last thread")
                                              : L::Get("No energy"));
}

void MasterMindView::ShowLastChance() const {
    choicesFeedback_->ShowMessage(L::Get("Last chance for your thread"));
}

// ---------------------------------------------------------------- the list of stages
void MasterMindProgressEntry::Members(MemberList& m) {
    m("rewards", rewardsPivot_);
    m("incomplete", incompletePivot_);
    m("complete", completePivot_);
    m("number", number_);
}

void MasterMindProgressEntry::Init(IRewardIconFactory& icons, int stage,
                                   const GameItemsPackage& rewards, bool isComplete) const {
    number_->Set(std::to_string(stage + 1));
    completePivot_->SetActive(isComplete);
    incompletePivot_->SetActive(!isComplete);
    for (const GameItemAmount& item : rewards.items)
        if (auto icon = icons.TryCreateIcon(RewardIconContext::Tooltip, item))
            rewardsPivot_->Add(std::move(icon)).SetLayerRecursively(rewardsPivot_->layer);
}

void MasterMindProgressView::Init(IRewardIconFactory& icons,
                                  const std::vector<GameItemsPackage>& rewards,
                                  int progression) const {
    for (int stage = 0; stage < int(rewards.size()); ++stage) {
        Node& entry = entry_->Owner().Parent()->Add(entry_->Owner().Copy());
        entry.SetActive(true);
        entry.Find<MasterMindProgressEntry>()->Init(icons, stage, rewards[std::size_t(stage)],
                                                    stage < progression);
    }
}

// The screens of the button box.
#pragma once
#include "MasterMindPanels.h"
#include "ui/views/stack/GenericView.h"

class FloatAwayText;
class Text;
struct GameItemsPackage;
struct IRewardIconFactory;

class MasterMindView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return !isBusy; }

    Event<> CloseRequested, StagesRequested;

    CurrentGuessPanel& Guess() const { return *currentGuessPanel_; }
    MasterMindChoicesPanel& Choices() const { return *choicesPanel_; }
    const Ref<Node>& RewardsAnchor() const { return rewardsAnchor_; }

    void SetupGuess(const MasterMindModel& model, const MasterMindAssetModel& assets) const;
    void ShowEnergy(int energy);
    void ShowDuplicateGuess() const;
    void ShowNoEnergy(bool isLastVisit) const;
    void ShowLastChance() const;  // at the start of the last visit
    void OpenBox() const;

    bool isBusy = false;  // while it shows an answer or a reward

private:
    Ref<MasterMindChoicesPanel> choicesPanel_;
    Ref<CurrentGuessPanel> currentGuessPanel_;
    Ref<MasterMindHistoryPanel> historyPanel_;
    Ref<FloatAwayText> guessFeedback_, choicesFeedback_;
    Ref<Text> energyDisplay_, stageDisplay_;
    Ref<Node> allPuzzlesComplete_, played_, rewardsAnchor_;
    Ref<ClipPlayer> box_;
    NamedCall opens_;
    int shownEnergy_ = -1;
};

// A row in the list of stages: the reward, and whether the stage is done.
class MasterMindProgressEntry : public Component {
public:
    void Members(MemberList& m) override;
    void Init(IRewardIconFactory& icons, int stage, const GameItemsPackage& rewards,
              bool isComplete) const;

private:
    Ref<Node> rewardsPivot_, incompletePivot_, completePivot_;
    Ref<Text> number_;
};

class MasterMindProgressView : public GenericView {
public:
    void Members(MemberList& m) override { m("entry", entry_, "Copied for each stage"); }
    void Actions(ActionList& a) override {
        a("InvokeClose", [this] { CloseClicked.Raise(); });
    }
    void Init(IRewardIconFactory& icons, const std::vector<GameItemsPackage>& rewards,
              int progression) const;

    Event<> CloseClicked;

private:
    Ref<MasterMindProgressEntry> entry_;
};

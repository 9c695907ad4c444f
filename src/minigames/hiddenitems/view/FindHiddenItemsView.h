// The screens of the attic.
#pragma once
#include "FindHiddenItemsGameboardWidget.h"
#include "FindHiddenItemsRewardsWidget.h"
#include "HiddenItemsHolder.h"
#include "ui/views/stack/GenericView.h"

class FloatAwayText;
class Text;

class FindHiddenItemsView : public GenericView, public IHiddenItemsView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return !isBusy; }

    Event<> OnClose, OnInfoButtonPressed;

    FindHiddenItemsGameboardWidget& Gameboard() const { return *gameboardWidget_; }
    HiddenItemsHolderWidget& Holders() const { return *holderWidget_; }
    FindHiddenItemsRewardsWidget& Rewards() const { return *rewardsWidget_; }
    void EnableCompletedFeatureContainer() const;
    void ShowBrooms(int amount);
    void ShowNoBroomsLeft(bool isRunOver) const;

    void DisableButtons() override { gameboardWidget_->SetObstaclesTappable(false); }
    void EnableButtons() override { gameboardWidget_->SetObstaclesTappable(true); }
    std::vector<IHiddenItemsObstacle*> FindObstaclesWithHiddenItemOfSize(int width,
                                                                         int height) override {
        return gameboardWidget_->FindObstaclesWithHiddenItemOfSize(width, height);
    }

    bool isBusy = false;  // something is flying, or the next board is moving in

private:
    Ref<Node> featureCompleteContainer_, played_;
    Ref<FindHiddenItemsGameboardWidget> gameboardWidget_;
    Ref<HiddenItemsHolderWidget> holderWidget_;
    Ref<FindHiddenItemsRewardsWidget> rewardsWidget_;
    Ref<Text> brooms_;
    Ref<FloatAwayText> message_;
    int shownBrooms_ = -1;
};

// Tells the player that the attic is closed. Shown instead of the attic if the run's time is over
// and there is nothing left to do.
struct FindHiddenItemsEndedView : GenericView {
    void Actions(ActionList& a) override {
        a("InvokeOnTap", [this] { OnTap.Raise(); });
    }
    Event<> OnTap;
};

struct FindHiddenItemsInfoView : GenericView {
    void Actions(ActionList& a) override {
        a("InvokeOnTap", [this] { OnClose.Raise(); });
    }
    Event<> OnClose;
};

// A warning before the player leaves: the remaining brooms will be lost.
struct HiddenItemsLastChanceToUseCurrencyView : GenericView {
    void Actions(ActionList& a) override {
        a("InvokeOnClose", [this] { OnClose.Raise(); });
        a("InvokeOnCancel", [this] { OnCancel.Raise(); });
    }
    Event<> OnClose, OnCancel;
};

// Parts of views that show which present is at stake: before a level, and when the player is about
// to give it up.
#pragma once
#include "ILevelRewardGetter.h"
#include "ILevelRewardsModel.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "level/context/ContextObjectSpawner.h"
#include "level/session/IConsequence.h"
#include "rewards/core/RewardPackageWidget.h"

struct IMainProgressionModel;

// Shows the present in its RewardPackageWidget, which hides if there is none.
class LevelRewardWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    RewardPackageWidget& PackageWidget() const { return *rewardPackageWidget_; }

private:
    Ref<RewardPackageWidget> rewardPackageWidget_;
};

// For a LevelPlayingContextObjectSpawner. Put it before the alternative: it shows the present if
// there is one.
class LevelRewardsContextSpawnDecisionMaker : public LevelPlayingContextSpawnDecisionMaker {
public:
    void Members(MemberList& m) override { m("widget", widget_); }
    bool HasObjectToShow(const LevelPlayingContext&) override {
        const bool hasPresent = widget_->PackageWidget().Package() != nullptr;
        if (!hasPresent) widget_->Owner().SetActive(false);
        return hasPresent;
    }
    Node& CreateInstance(const LevelPlayingContext&) override { return widget_->Owner(); }

private:
    Ref<LevelRewardWidget> widget_;
};

class LevelRewardWidgetController : ComponentLifecycleHandler<LevelRewardWidget> {
public:
    LevelRewardWidgetController(ILevelRewardsModel& levelRewardsModel,
                                ILevelRewardGetter& levelRewardGetter,
                                IMainProgressionModel& mainProgressionModel);

private:
    void InitializeComponent(LevelRewardWidget& widget) override;
    void TeardownComponent(LevelRewardWidget& widget) override { std::erase(widgets_, &widget); }
    void Refresh(LevelRewardWidget& widget) const;

    ILevelRewardGetter& levelRewardGetter_;
    std::vector<LevelRewardWidget*> widgets_;
    const Connection changed_, progressChanged_;
};

class LevelRewardConsequence : public IConsequence {
public:
    LevelRewardConsequence(const ILevelRewardsContextDecisions& contextDecisions,
                           const ILevelRewardGetter& levelRewardGetter,
                           IConsequenceRegistry& consequences)
        : contextDecisions_(contextDecisions), levelRewardGetter_(levelRewardGetter) {
        consequences.Register(*this);
    }
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    const ILevelRewardsContextDecisions& contextDecisions_;
    const ILevelRewardGetter& levelRewardGetter_;
};

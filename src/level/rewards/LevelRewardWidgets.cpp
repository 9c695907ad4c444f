#include "LevelRewardWidgets.h"

#include "engine/node/templates.h"
#include "foundation/records/members.h"
#include "level/next/IMainProgressionModel.h"

void LevelRewardWidget::Members(MemberList& m) { m("rewardPackageWidget", rewardPackageWidget_); }

LevelRewardWidgetController::LevelRewardWidgetController(
    ILevelRewardsModel& levelRewardsModel, ILevelRewardGetter& levelRewardGetter,
    IMainProgressionModel& mainProgressionModel)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      levelRewardGetter_(levelRewardGetter),
      changed_(levelRewardsModel.Changed.Connect([this] {
          for (auto* const widget : widgets_) Refresh(*widget);
      })),
      progressChanged_(mainProgressionModel.ProgressChanged.Connect([this] {
          for (auto* const widget : widgets_) Refresh(*widget);
      })) {}

void LevelRewardWidgetController::InitializeComponent(LevelRewardWidget& widget) {
    widgets_.push_back(&widget);
    Refresh(widget);
}

void LevelRewardWidgetController::Refresh(LevelRewardWidget& widget) const {
    widget.PackageWidget().SetPackage(levelRewardGetter_.TryFindReward());
}

// ---------------------------------------------------------------- giving up
bool LevelRewardConsequence::IsValid(const LevelPlayingContext& context) const {
    return contextDecisions_.RewardsAreSupportedForContext(context) &&
           levelRewardGetter_.TryFindReward();
}

Routine LevelRewardConsequence::Show(IConsequenceView& view) {
    view.AddConsequence(
        Templates::Current().GetOriginal("LevelRewards/LevelRewardConsequenceIcon").Copy());
    co_return;
}

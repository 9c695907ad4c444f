#include "MinigameRewards.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/kinds.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "rewards/core/RewardPackageWidget.h"

#include <algorithm>

// ---------------------------------------------------------------- the configuration
void MinigameLevelReward::Members(MemberList& m) {
    m("levelNumber", LevelNumber, AtLeast(1, "From 1"));
    m("Reward", Reward);
}

void MinigameRewards::Members(MemberList& m) {
    m("gameId", GameId, "Id of minigame, eg TripleMatch");
    m("Rewards", Rewards);
}

void MinigamesRewardsConfig::Members(MemberList& m) {
    m("Rewards", Rewards, "Rewards per minigame");
}

std::shared_ptr<const RewardPackage> MinigameRewardsModel::TryGetNextReward(
    const std::string& minigameId, int levelIndex) const {
    const auto config = config_.Get();
    if (!config || levelIndex < 0) return nullptr;
    const auto game = std::ranges::find(config->Rewards, minigameId, &MinigameRewards::GameId);
    if (game == config->Rewards.end()) return nullptr;
    const MinigameLevelReward* next = nullptr;
    for (const MinigameLevelReward& reward : game->Rewards)
        if (reward.LevelIndex() >= levelIndex && (!next || reward.LevelNumber < next->LevelNumber))
            next = &reward;
    return next ? next->Reward : nullptr;
}

// ---------------------------------------------------------------- widgets
void MinigameRewardWidget::Members(MemberList& m) {
    m("minigameId", minigameId_);
    m("rewardWidget", rewardWidget_);
}

void MinigameRewardWidget::UpdateUI(std::shared_ptr<const RewardPackage> reward) {
    rewardWidget_->SetPackage(std::move(reward));
    rewardWidget_->Owner().SetActive(true);
}

void MinigameRewardWidget::HideReward() { rewardWidget_->Owner().SetActive(false); }

MinigameRewardWidgetController::MinigameRewardWidgetController(IMinigamesModel& minigames,
                                                               const IMinigamesRegistry& registry,
                                                               const IMinigameRewardsModel& rewards)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      minigames_(minigames),
      registry_(registry),
      rewards_(rewards),
      progressed_(minigames.ProgressChanged.Connect([this](const IMinigame& minigame) {
          for (MinigameRewardWidget* const widget : widgets_)
              if (widget->MinigameId() == minigame.Id()) UpdateWidget(*widget);
      })) {}

void MinigameRewardWidgetController::InitializeComponent(MinigameRewardWidget& widget) {
    widgets_.push_back(&widget);
    UpdateWidget(widget);
}

void MinigameRewardWidgetController::UpdateWidget(MinigameRewardWidget& widget) const {
    const IMinigame* const minigame = registry_.TryGetMinigame(widget.MinigameId());
    auto reward =
        minigame ? rewards_.TryGetNextReward(widget.MinigameId(), minigames_.GetProgress(minigame))
                 : nullptr;
    if (reward)
        widget.UpdateUI(std::move(reward));
    else
        widget.HideReward();
}

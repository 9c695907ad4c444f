// Ids of the parts that screens around a level show and hide. Views may also have others. Templates
// name their parts with `elementId`. If that differs from the id here, the part never moves, and
// nothing is reported.
#pragma once
#include <string_view>

namespace ElementIds {
inline constexpr std::string_view PreGameBoostersPanel = "PreGameBoostersPanel";
inline constexpr std::string_view PreGameBoosterText = "PreGameBoostersText";
inline constexpr std::string_view InGameBoostersPanel = "InGameBoostersPanel";
inline constexpr std::string_view GoalsPanel = "GoalsPanel";
inline constexpr std::string_view Pause = "Pause";
inline constexpr std::string_view PlayButton = "PlayButton";
inline constexpr std::string_view CollectionEventProgress = "CollectionEventProgress";
inline constexpr std::string_view CollectionEventProgressNoRewards =
    "CollectionEventProgressNoRewards";
inline constexpr std::string_view RewardText = "RewardText";
inline constexpr std::string_view TaskButton = "TaskButton";
inline constexpr std::string_view RewardWidget = "RewardWidget";
inline constexpr std::string_view CenteredRewardVisuals = "CenteredRewardVisuals";
}  // namespace ElementIds

// Parts of the board's own view.
namespace GameboardElementIds {
inline constexpr std::string_view GameboardScaler = "GameboardScaler";
inline constexpr std::string_view GameboardScalePop = "GameboardScalePop";
inline constexpr std::string_view GameboardPositionFromRight = "GameboardPositionFromRight";
inline constexpr std::string_view GameboardPositioner = "GameboardPositioner";
inline constexpr std::string_view GameboardFullScaler = "GameboardFullScaler";
inline constexpr std::string_view GameboardBackgroundOverlay = "GameboardBackgroundOverlay";
}  // namespace GameboardElementIds

namespace WinStreakElementIds {
inline constexpr std::string_view WinStreakFromTutorial = "WinStreakFromTutorial";
inline constexpr std::string_view WinStreak = "WinStreak";
inline constexpr std::string_view WinStreakProgress = "WinStreakProgress";
inline constexpr std::string_view WinStreakRefill = "WinStreakRefill";
}  // namespace WinStreakElementIds

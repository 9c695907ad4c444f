// The "SeasonPass2Client" section of the configuration: points for levels, the vault, the reminder.
#pragma once
#include "board/level/LevelBasicData.h"
#include "economy/grants/GameItemId.h"

#include <optional>

struct SeasonPassLevelCompletedPoints {
    LevelType levelType = LevelType::Normal;
    LevelDifficulty levelDifficulty = LevelDifficulty::Normal;
    int PointsGiven = 0;  // at most 1 is given; hard levels multiply it
    void Members(MemberList& m);
};

// The vault, for points beyond the last stage.
struct SeasonPassVaultSetup {
    bool IsEnabled = false;
    GameItemAmount VaultPrize;  // only the amount matters: the vault pays coins
    int PointsPerStage = 0, FillAmountPerStage = 0;

    int Capacity() const { return VaultPrize.amount; }
    bool IsUsable() const { return PointsPerStage > 0 && Capacity() > 0; }
    void Members(MemberList& m);
};

struct SeasonPassReminderSetup {
    bool ReminderEnabled = false;
    int DaysBeforeEnding = 0, ReminderCooldownMinutes = 0;
    int RequiredUnlockedStages = 0;
    void Members(MemberList& m);
};

struct SeasonPassClientConfig {
    std::vector<SeasonPassLevelCompletedPoints> LevelCompletedPoints;
    std::optional<SeasonPassVaultSetup> VaultSetup;
    std::optional<SeasonPassReminderSetup> ReminderSetup;
    void Members(MemberList& m);
};

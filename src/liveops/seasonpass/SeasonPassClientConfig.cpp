#include "SeasonPassClientConfig.h"

void SeasonPassLevelCompletedPoints::Members(MemberList& m) {
    m("lt", levelType, "Level Type");
    m("ld", levelDifficulty, "Level Difficulty");
    m("pg", PointsGiven, "Points Given");
}

void SeasonPassVaultSetup::Members(MemberList& m) {
    m("ie", IsEnabled, "Is Enabled");
    m("vc", VaultPrize, "How many items the vault can hold");
    m("pps", PointsPerStage,
      "How many points players need to collect to add progress to the vault");
    m("faps", FillAmountPerStage,
      "How much the vault will be filled once a extra stage is completed");
}

void SeasonPassReminderSetup::Members(MemberList& m) {
    m("re", ReminderEnabled, "Reminder Enabled");
    m("dbe", DaysBeforeEnding, "Days Before End");
    m("rcm", ReminderCooldownMinutes,
      "How many minutes we wait before showing a new reminder popup");
    m("rus", RequiredUnlockedStages,
      "How many stages the player needs to unlock before we show the reminder view");
}

void SeasonPassClientConfig::Members(MemberList& m) {
    m("splcp", LevelCompletedPoints, "Complete Level Points");
    m("spvs", VaultSetup, "Vault Setup");
    m("sprs", ReminderSetup, "Reminder setup");
}

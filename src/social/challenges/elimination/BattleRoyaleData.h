// The data of an elimination challenge: its configuration, the settings of each run in the
// calendar, and the stored state of a run.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/log/log.h"
#include "liveops/features/IFeatureTypeHandler.h"

inline constexpr LogCategory battleRoyaleLog{"BattleRoyale"};

// Saved as numbers, so add new ones at the end, and a name for each to FloorIsLavaCommands.cpp.
NAMED_ENUM(BattleRoyaleProgressionState, Ready = 0, InProgress = 1, Completed = 2, Failed = 3)

// The "BattleRoyale" section of the configuration.
struct BattleRoyaleConfig {
    bool FeatureEnabled = true;
    int UnlocksAtLevel = 20;

    void Members(MemberList& m);
};

// ---------------------------------------------------------------- the precalculated list
struct FinalPlayersAmountWeight {
    int AmountOfPlayers = 0, Weight = 0;
    void Members(MemberList& m);
};

struct WeightRange {
    int MinWeight = 0, MaxWeight = 0;  // MaxWeight is exclusive, unless both are equal
    void Members(MemberList& m);
};

struct LevelTypeEliminationWeights {
    std::string LevelType;  // as in BattleRoyaleLevel
    ::WeightRange WeightRange;
    void Members(MemberList& m);
};

struct ProgressEliminationWeightMultipliers {
    std::vector<int> WeightMultipliers;  // one for each level of a sprint
    void Members(MemberList& m) { m("weightMultipliers", WeightMultipliers); }
};

struct EliminationAlgorithmPrecalculatedSettings {
    std::vector<FinalPlayersAmountWeight> FinalPlayersAmounts;
    std::vector<::LevelTypeEliminationWeights> LevelTypeEliminationWeights;
    ::ProgressEliminationWeightMultipliers ProgressEliminationWeightMultipliers;
    void Members(MemberList& m);
};

// ---------------------------------------------------------------- a run
// Further settings of a run, for its presentation.
struct BattleRoyaleCustomSettings {
    virtual ~BattleRoyaleCustomSettings() = default;
    virtual void Members(MemberList&) {}
};
struct BattleRoyaleDefaultCustomSettings : BattleRoyaleCustomSettings {};

// The settings of a run in the calendar.
struct BattleRoyaleMetaData {
    int ProgressRequiredForCompletion = 0;  // number of levels to win
    int StartingNumberOfPlayers = 0;        // including the player
    bool CooldownTimerEnabled = false;      // a lost sprint is followed by a pause
    int CooldownTimeDuration = 0;           // seconds
    GameItemsPackage Rewards;               // the players who are left share the first item
    bool UsePrecalculatedAlgorithm = false;
    ::EliminationAlgorithmPrecalculatedSettings EliminationAlgorithmPrecalculatedSettings;
    std::shared_ptr<BattleRoyaleCustomSettings> CustomSettings =
        std::make_shared<BattleRoyaleDefaultCustomSettings>();

    void Members(MemberList& m);
    std::string FindProblem() const;  // empty if the run can be played
};

struct BattleRoyaleInstanceCustomData : FeatureInstanceCustomData {
    BattleRoyaleProgressionState ProgressionState{};
    int CurrentAttempt = 0, Progress = 0;
    int NumberOfPlayersInCurrentRun = 100;
    bool RewardClaimed = false;
    std::vector<int> PlayerAmountToProgressMap;  // players left after each win, if precalculated
    Json GameCustomData = Json::Table({});

    void Members(MemberList& m) override;
    std::string ToText() const;  // for the log
};

struct BattleRoyaleTypeCustomData : FeatureTypeCustomData {};

struct BattleRoyaleFeatureHandler
    : FeatureTypeHandler<BattleRoyaleInstanceCustomData, BattleRoyaleMetaData,
                         BattleRoyaleTypeCustomData> {
    static constexpr auto type = "battle-royale";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 4; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(BattleRoyaleInstanceCustomData& toMerge,
                                    const BattleRoyaleInstanceCustomData& current,
                                    const BattleRoyaleInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(BattleRoyaleTypeCustomData&, const BattleRoyaleTypeCustomData&,
                               const BattleRoyaleTypeCustomData&) const override {}
};

// Says by which data levels are made easier for players who struggle, and how often they have
// tried.
#pragma once
#include "board/level/LevelBasicData.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"

#include <vector>

template <class T> struct IConfigGetter;
struct ILevelAttemptsTracker;

// The ids of two sets of data. "NONE", empty or missing: levels stay as hard as they were made.
struct DDALevelDifficultyRules {
    LevelDifficulty difficulty{};
    std::string attemptsRules, goalDistanceRules;
    void Members(MemberList& m);
};

// Section "DDA". Of two rules for a difficulty the first one counts.
struct DynamicDifficultyAdjustmentConfig {
    std::vector<DDALevelDifficultyRules> difficultyRules;
    void Members(MemberList& m);
};

class DynamicDifficultyAdjustmentDataIds : public IDynamicDifficultyAdjustmentDataIds {
public:
    explicit DynamicDifficultyAdjustmentDataIds(
        IConfigGetter<DynamicDifficultyAdjustmentConfig>& configGetter)
        : configGetter_(configGetter) {}

    std::optional<std::string> TryFindAvailableAttemptsSpawnDataWithId(
        LevelDifficulty difficulty) const override {
        return Find(difficulty, &DDALevelDifficultyRules::attemptsRules);
    }
    std::optional<std::string> TryFindAvailableGoalDistanceSpawnDataWithId(
        LevelDifficulty difficulty) const override {
        return Find(difficulty, &DDALevelDifficultyRules::goalDistanceRules);
    }

private:
    std::optional<std::string> Find(LevelDifficulty difficulty,
                                    std::string DDALevelDifficultyRules::* rules) const;

    IConfigGetter<DynamicDifficultyAdjustmentConfig>& configGetter_;
};

class DynamicDifficultyAdjustmentLevelTracker : public ILevelAttemptsReader {
public:
    explicit DynamicDifficultyAdjustmentLevelTracker(ILevelAttemptsTracker& levelAttemptsTracker)
        : levelAttemptsTracker_(levelAttemptsTracker) {}
    int Attempts() const override;

private:
    ILevelAttemptsTracker& levelAttemptsTracker_;
};

struct ClientLevelAttemptsTrackingHookupSystem {
    ClientLevelAttemptsTrackingHookupSystem(ILevelAttemptsTracker& levelAttemptsTracker,
                                            ILevelAttemptsReaderRegistry& registry) {
        registry.Register(
            std::make_shared<DynamicDifficultyAdjustmentLevelTracker>(levelAttemptsTracker));
    }
};

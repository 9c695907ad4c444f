// Chooses the data that makes levels easier for players who struggle, and reports how often they
// have tried.
#pragma once
#include "board/level/LevelBasicData.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"

#include <vector>

template <class T> struct IConfigGetter;
struct ILevelAttemptsTracker;

// The ids of two sets of rules. If an id is "NONE", empty or missing, levels stay as hard as
// they are.
struct DDALevelDifficultyRules {
    LevelDifficulty difficulty{};
    std::string attemptsRules, goalDistanceRules;
    void Members(MemberList& m);
};

// The "DDA" section of the configuration. If there are several rules for a difficulty, the first
// one wins.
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

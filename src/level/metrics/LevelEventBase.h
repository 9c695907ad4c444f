// The parameters that most analytics events about levels have in common. Other programs use their
// names, so don't change them.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

#include <vector>

class MainLevelDatabaseCollector;
enum class LevelState;
struct GameItemAmount;
struct IGameboardFacade;
struct IGoalData;
struct ILevelRewardGetter;
struct ILevelSessionData;

// The data for creating the events. The attempt must have started, so that the session has all its
// data.
struct LevelEventSources {
    const ILevelSessionData& data;
    const IGameboardFacade& gameboard;
    const ILevelRewardGetter& levelRewardGetter;
    const MainLevelDatabaseCollector& mainData;
};

struct GoalDataForAnalytics {
    std::string id, color;  // "Red, Blue"
    int goalLeft = 0, goalHealthLeft = 0;
    void Members(MemberList& m);
};

struct LevelEventBase : BasicEvent {
    LevelEventBase() = default;
    explicit LevelEventBase(const LevelEventSources& sources);

    RequiredParam<int> MovesAdjusted;
    RequiredParam<std::string> MovesAdjustedByIds;
    RequiredParam<std::string> Difficulty;
    RequiredParam<bool> IsTutorial;
    RequiredParam<int> LevelGoalPiecesTotal, LevelTypeOfGoalsNumber;
    RequiredParam<std::string> LevelGoals, LevelType, LevelSessionContext, LevelSessionContextGroup;
    RequiredParam<int> LevelNumber, LevelNumberReachedInMain;
    RequiredParam<bool> IsLoopingMainLevels;
    RequiredParam<int> LevelSeed;
    RequiredParam<std::string> LevelFilename, AssetBundleName, LevelDatabaseName;
    RequiredParam<int> LevelDatabaseRevision;
    RequiredParam<std::string> LevelHash;
    OptionalParam<std::string> LevelRewards;

    void Members(MemberList& m) override;

    void SetMovesAdjusted(int movesAdjusted, std::string adjustedByIds) {
        MovesAdjusted = movesAdjusted;
        MovesAdjustedByIds = std::move(adjustedByIds);
    }
    static std::vector<GoalDataForAnalytics> ConvertGoalDataToJson(
        const std::vector<IGoalData*>& data, const IGameboardFacade& gameboard);
    static std::string JoinRewards(const std::vector<GameItemAmount>& gameItemAmounts);

private:
    void FillLevelData(const ILevelSessionData& data);
    void FillGoalData(const LevelEventSources& sources);
};

// Returns the name of the state's event in LevelEvents.h, such as "levelCompleted". It's made from
// the name in LevelState, so renaming a state changes what analytics gets.
std::string EndStateAsString(LevelState state);

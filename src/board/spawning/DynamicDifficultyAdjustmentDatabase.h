// The sets of data by which levels can be adjusted.
#pragma once
#include "SpawnData.h"
#include "foundation/records/members.h"

// If there is a valid jsonString, it's used instead of the other data. That way, sets can be
// changed without a curve editor.
template <class Data> struct DynamicDifficultyAdjustmentDataSet {
    Data authored;
    std::string jsonString;

    std::string ConvertToJson() const { return authored.ConvertToJson(); }
    Data ConvertFromJson() const;

    void Members(MemberList& m);
    void OnMembersRead() const;  // logs a jsonString that can't be read
};

using AttemptsSpawnDataSet = DynamicDifficultyAdjustmentDataSet<AttemptsSpawnData>;
using GoalDistanceSpawnDataSet = DynamicDifficultyAdjustmentDataSet<GoalDistanceSpawnData>;

struct IDynamicDifficultyAdjustmentDatabase {
    virtual ~IDynamicDifficultyAdjustmentDatabase() = default;

    // Null if there is no such set. If two share an id, the first one wins.
    virtual std::shared_ptr<const IAttemptsSpawnData> FindAttemptsSpawnDataWithId(
        std::string_view id) const = 0;
    virtual std::shared_ptr<const IGoalDistanceSpawnData> FindGoalDistanceSpawnDataWithId(
        std::string_view id) const = 0;
};

struct DynamicDifficultyAdjustmentDatabase final : IDynamicDifficultyAdjustmentDatabase {
    static constexpr auto RESOURCES_PATH = "DDA/DynamicDifficultyAdjustmentDatabase";

    std::vector<AttemptsSpawnDataSet> attemptsSpawnDataSets;
    std::vector<GoalDistanceSpawnDataSet> goalDistanceSpawnDataSets;

    void Members(MemberList& m);
    std::shared_ptr<const IAttemptsSpawnData> FindAttemptsSpawnDataWithId(
        std::string_view id) const override;
    std::shared_ptr<const IGoalDistanceSpawnData> FindGoalDistanceSpawnDataWithId(
        std::string_view id) const override;
    std::vector<std::string> GetAllAttemptsSpawnDataIds() const;
    std::vector<std::string> GetAllGoalDistanceSpawnDataIds() const;
};

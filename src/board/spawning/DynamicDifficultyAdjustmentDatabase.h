// The authored sets of data by which levels can be adjusted.
#pragma once
#include "SpawnData.h"
#include "foundation/records/members.h"

// Its text comes first, if it has one: so sets can be changed without an editor of curves.
template <class Data> struct DynamicDifficultyAdjustmentDataSet {
    Data authored;
    std::string jsonString;

    std::string ConvertToJson() const { return authored.ConvertToJson(); }
    Data ConvertFromJson() const;

    void Members(MemberList& m);
    void OnMembersRead() const;  // a text that can't be read is worth a line in the log
};

using AttemptsSpawnDataSet = DynamicDifficultyAdjustmentDataSet<AttemptsSpawnData>;
using GoalDistanceSpawnDataSet = DynamicDifficultyAdjustmentDataSet<GoalDistanceSpawnData>;

struct IDynamicDifficultyAdjustmentDatabase {
    virtual ~IDynamicDifficultyAdjustmentDatabase() = default;

    // Null, if there is none. Of two the first one counts.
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

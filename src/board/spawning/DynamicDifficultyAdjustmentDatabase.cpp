#include "DynamicDifficultyAdjustmentDatabase.h"

#include "foundation/log/log.h"

#include <algorithm>

static constexpr LogCategory difficultyData{"Difficulty"};

// ---------------------------------------------------------------- one set
template <class Data> void DynamicDifficultyAdjustmentDataSet<Data>::Members(MemberList& m) {
    m("id", authored.id);
    m("startAfterAttempt", authored.startAfterAttempt);
    if constexpr (requires { authored.capAtAttempt; }) m("capAtAttempt", authored.capAtAttempt);
    m("weightMultiplierCurve", authored.weightMultiplierCurve);
    m("allowSpawningPieceIntoFormationCurve", authored.allowSpawningPieceIntoFormationCurve);
    m("jsonString", jsonString);
}

template <class Data> Data DynamicDifficultyAdjustmentDataSet<Data>::ConvertFromJson() const {
    if (!jsonString.empty())
        if (const auto read = Data::Read(jsonString)) return **read;
    return authored;
}

template <class Data> void DynamicDifficultyAdjustmentDataSet<Data>::OnMembersRead() const {
    if (jsonString.empty()) return;
    if (const auto read = Data::Read(jsonString); !read)
        Log::Warning(difficultyData, "The jsonString of the set \"{0}\" can't be read: {1}",
                     authored.id, read.error());
}

template struct DynamicDifficultyAdjustmentDataSet<AttemptsSpawnData>;
template struct DynamicDifficultyAdjustmentDataSet<GoalDistanceSpawnData>;

// ---------------------------------------------------------------- all sets
void DynamicDifficultyAdjustmentDatabase::Members(MemberList& m) {
    m("attemptsSpawnDataSets", attemptsSpawnDataSets);
    m("goalDistanceSpawnDataSets", goalDistanceSpawnDataSets);
}

template <class Data> static std::shared_ptr<const Data> FindSet(
    const std::vector<DynamicDifficultyAdjustmentDataSet<Data>>& sets, std::string_view id) {
    const auto found = std::ranges::find(sets, id, [](const auto& set) { return set.authored.id; });
    return found == sets.end() ? nullptr : std::make_shared<Data>(found->ConvertFromJson());
}

template <class Set> static std::vector<std::string> IdsOf(const std::vector<Set>& sets) {
    std::vector<std::string> ids;
    for (const Set& set : sets) ids.push_back(set.authored.id);
    return ids;
}

std::shared_ptr<const IAttemptsSpawnData>
DynamicDifficultyAdjustmentDatabase::FindAttemptsSpawnDataWithId(std::string_view id) const {
    return FindSet(attemptsSpawnDataSets, id);
}

std::shared_ptr<const IGoalDistanceSpawnData>
DynamicDifficultyAdjustmentDatabase::FindGoalDistanceSpawnDataWithId(std::string_view id) const {
    return FindSet(goalDistanceSpawnDataSets, id);
}

std::vector<std::string> DynamicDifficultyAdjustmentDatabase::GetAllAttemptsSpawnDataIds() const {
    return IdsOf(attemptsSpawnDataSets);
}

std::vector<std::string> DynamicDifficultyAdjustmentDatabase::GetAllGoalDistanceSpawnDataIds()
    const {
    return IdsOf(goalDistanceSpawnDataSets);
}

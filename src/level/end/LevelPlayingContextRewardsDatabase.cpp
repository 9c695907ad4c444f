#include "LevelPlayingContextRewardsDatabase.h"

#include "engine/node/templates.h"
#include "foundation/records/kinds.h"

void LevelPlayingContextRewardsData::Members(MemberList& m) {
    LevelPlayingContextDataContainer::Members(m);
    m("baseRewards", baseRewards);
    m("rewardMultipliers", rewardMultipliers);
}

void LevelPlayingContextRewardsDatabase::Members(MemberList& m) {
    m("contextRewards", contextRewards);
}

std::vector<LevelPlayingContextRewards> LevelPlayingContextRewardsDatabase::GetAll() const {
    std::vector<LevelPlayingContextRewards> all;
    for (const LevelPlayingContextRewardsData& one : contextRewards)
        all.emplace_back(one.Context(), one.baseRewards, one.rewardMultipliers);
    return all;
}

void LevelPlayingContextRewardsDatabaseForABTests::Members(MemberList& m) {
    LevelPlayingContextRewardsDatabase::Members(m);
    m("defaultDatabase", defaultDatabase);
}

void CompositeLevelPlayingContextRewardsDatabase::Members(MemberList& m) {
    m("databases", databases);
}

std::vector<LevelPlayingContextRewards> CompositeLevelPlayingContextRewardsDatabase::GetAll()
    const {
    std::vector<LevelPlayingContextRewards> all;
    for (const auto& database : databases)
        if (database)
            for (LevelPlayingContextRewards& one : database->GetAll())
                all.push_back(std::move(one));
    return all;
}

LevelCompletedRewardsFinder::LevelCompletedRewardsFinder(ILevelCompletedRewardsRegistry& registry) {
    using Databases = CompositeLevelPlayingContextRewardsDatabase;
    for (LevelPlayingContextRewards& one :
         Templates::Current().GetData<Databases>(Databases::path).GetAll())
        registry.RegisterRewards(std::move(one));
}

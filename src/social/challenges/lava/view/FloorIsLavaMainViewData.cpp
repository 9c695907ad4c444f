#include "FloorIsLavaMainViewData.h"

#include "social/challenges/elimination/EliminationAlgorithms.h"
#include "social/challenges/lava/FloorIsLavaDropRates.h"
#include "social/challenges/lava/FloorIsLavaViewAnimationState.h"

#include <algorithm>

FloorIsLavaMainViewData GetViewData(const FloorIsLavaFieldServices& s, int capacity) {
    const BattleRoyaleMetaData metaData = s.featureData.GetMetaData();
    FloorIsLavaMainViewData data;
    data.HasLost = s.progression.ProgressionState() == BattleRoyaleProgressionState::Failed;
    data.CurrentProgress = s.progression.Progress();
    data.Levels = {data.CurrentProgress, metaData.ProgressRequiredForCompletion};
    int players = s.progression.NumberOfPlayersInCurrentRun();
    if (data.HasLost) {  // the others go on
        ++data.CurrentProgress;
        players = CalculateSurvivingPlayers(players, s.dropRates.GetSurvivalRate().SurvivalRate);
    }
    data.Players = {players, metaData.StartingNumberOfPlayers};
    if (!metaData.Rewards.items.empty()) data.Reward = metaData.Rewards.items.front();
    data.Avatars = s.avatars.GetCurrentSprintAvatars(capacity);
    return data;
}

FloorIsLavaMainViewData GetSnapshotData(const FloorIsLavaMainViewData& now,
                                        const FloorIsLavaViewAnimationStateDTO& before,
                                        const IFloorIsLavaAvatarGenerator& avatars, int capacity) {
    FloorIsLavaMainViewData data = now;
    data.CurrentProgress = before.PreviousProgress;
    data.Levels.Current = before.PreviousProgress;
    data.Avatars = before.PreviousAvatars;
    const int dropped = before.PreviousNumberOfPlayers - now.Players.Current;
    if (dropped <= 0) return data;
    data.Players.Current = before.PreviousNumberOfPlayers;
    const int rivals = dropped - int(now.HasLost);  // the player is one of those who fall
    if (now.Players.Current >= capacity) {
        data.DroppedAvatars = avatars.GenerateRandomAvatars(rivals);
        return data;
    }
    const auto first = data.Avatars.end() - std::clamp(rivals, 0, int(data.Avatars.size()) - 1);
    data.DroppedAvatars.assign(first, data.Avatars.end());
    data.Avatars.erase(first, data.Avatars.end());
    return data;
}

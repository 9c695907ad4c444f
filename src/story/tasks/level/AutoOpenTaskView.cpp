#include "AutoOpenTaskView.h"

#include "foundation/collections/contains.h"
#include "foundation/flows/flow.h"
#include "level/next/ILevelInfoFetcher.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/flow/ITaskFlowFactory.h"
#include "story/tasks/model/ITaskTreeFactory.h"

void AutoOpenTaskViewConfig::Members(MemberList& m) {
    m("FromLevel", fromLevel);
    m("ToLevel", toLevel);
}

bool AutoOpenTaskViewStorage::HasShownAtLevel(int levelNumber) const {
    const std::vector<int> shown = localStorageObject_.Load().levelsShown;
    return Contains(shown, levelNumber);
}

void AutoOpenTaskViewStorage::SaveShownAtLevel(int levelNumber) {
    if (HasShownAtLevel(levelNumber)) return;
    AutoOpenTaskViewStorageData data = localStorageObject_.Load();
    data.levelsShown.push_back(levelNumber);
    localStorageObject_.Save(data);
}

// False for dreams, whose level number is 0.
bool AutoOpenTaskViewPlacement::IsDueAt(int levelNumber) const {
    const auto config = configGetter_.Get();
    return levelNumber > 0 && config->fromLevel <= levelNumber && levelNumber <= config->toLevel &&
           !storage_.HasShownAtLevel(levelNumber);
}

// Waits for the list, and for the scene of a task that the player chooses there. Even if the player
// goes from the list to a level, the list counts as shown.
Routine AutoOpenTaskViewPlacement::Run(IPlacementViewMediator&, EnumeratorResult<bool> breakFlow) {
    const auto next = levelInfoFetcher_.GetInfoForCurrentAvailableLevel();
    const Episode* const episode = episodeModel_.CurrentEpisode();
    if (!next || !episode || !episode->story) co_return;
    const int levelNumber = next->LumoraLevel().LevelNumber();
    if (!IsDueAt(levelNumber)) co_return;
    co_yield OnExit([this, levelNumber] { storage_.SaveShownAtLevel(levelNumber); });
    breakFlow.value = true;
    co_yield flowStack_.PushAndWait(taskFlowFactory_.CreateTaskFlow(
        taskTreeFactory_.CreateFromAsset(*episode->story), *episode));
}

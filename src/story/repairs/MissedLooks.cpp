#include "MissedLooks.h"

#include "cloud/content/UrlDatabases.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"
#include "story/actions/ConditionLogic.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/customization/scenes/ICustomizationAction.h"
#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/model/Episode.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

void MissedLooksPersistableState::Members(MemberList& m) { m("versions", versions); }

void MissedLooksPersistableState::MergeFromOther(const MissedLooksPersistableState& newest,
                                                 const MissedLooksPersistableState*) {
    std::erase_if(versions, [&](const auto& own) {
        const auto other = newest.versions.find(own.first);
        return other == newest.versions.end() || other->second != own.second;
    });
}

// The file name contains a hash of the contents, so unchanged scenes needn't be read again. If the
// scenes can't be read, the history is empty, and the next load tries again.
Routine MissedLooks::LoadEpisodeAssets(const Episode& episode) {
    using State = MissedLooksPersistableState;
    const AssetIdentifier archive{CutsceneInfoDatabase::ArchiveOf(episode.id)};
    if (!episode.story || !archives_.IdExists(archive)) co_return;
    const std::string scenes = archives_.GetEntry(archive).Filename;
    const auto lookedAfter = settings_.GetSettings<State>();
    const auto last = lookedAfter->versions.find(episode.id);
    if (last != lookedAfter->versions.end() && last->second == scenes) co_return;
    const auto tree = trees_.CreateFromAsset(*episode.story);
    const StoryTasks done = tree->GetCompletedTasks();
    const EnumeratorResult<ActionHistory> history;
    co_yield history_.CalculateFromTasks(done, history);
    if (history.value.empty() && !done.empty()) co_return;
    ApplyMissedLooks(history);
    settings_.GetSettings<State>()->versions[episode.id] = scenes;
    settings_.SaveLocalSettings();
}

// Doesn't change what is already stored, because the player may have seen or chosen it.
void MissedLooks::ApplyMissedLooks(const ActionHistory& history) const {
    std::map<std::string, std::string> missed;
    for (const auto* const action :
         IActionHistoryExtractor::GetActionHistory<ICustomizationAction>(history)) {
        const OptionalId* const look = action->GetNewVariation();
        const std::string id = action->CustomizableIds().front();
        if (look && *look && !model_.TryGetVariation(id) &&
            ConditionsHold(dynamic_cast<const ActionData&>(*action), conditions_))
            missed[id] = **look;
    }
    for (const auto& [id, look] : missed) model_.SetVariation(id, look);
}

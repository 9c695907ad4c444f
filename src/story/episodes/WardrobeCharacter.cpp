#include "WardrobeCharacter.h"

#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/model/EpisodeFlowRecords.h"

static const CutsceneInfo* FindWardrobeScene(const Episode& episode,
                                             const ICutsceneInfoDatabase* database) {
    const auto* const scenes =
        dynamic_cast<const IEpisodeFlowCutsceneProvider*>(episode.flows.Find("Wardrobe"));
    if (!scenes || !database) return nullptr;
    for (const WeakObjectReference& cutscene : scenes->IterateCutscenes())
        if (const CutsceneInfo* const info = database->TryGetInfo(cutscene.guid)) return info;
    return nullptr;
}

std::optional<std::string> FindWardrobeCharacter(
    const Episode& episode, const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory) {
    const CutsceneInfo* const scene =
        FindWardrobeScene(episode, cutsceneInfoDatabaseFactory.Database());
    if (!scene || scene->UsedCharacters.empty()) return std::nullopt;
    return scene->UsedCharacters.front();
}

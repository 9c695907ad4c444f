#include "CharacterCustomizablesRegistry.h"

#include "engine/node/node.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeFlowRecords.h"

Routine CharacterCustomizablesRegistry::Load(const Episode& episode) {
    if (episode.storyChoices) episode.storyChoices->RegisterCustomizables(registry_);
    const std::string characterId = FindCharacterId(episode);
    if (characterId.empty() || people_.contains(characterId)) co_return;
    EnumeratorResult<CharacterTemplate> result;
    co_yield characterLoader_.LoadCharacterTemplate(characterId, result);
    const CharacterTemplate person = result;
    auto* const sheet =
        person ? person->FindBelow<CharacterCustomizationConfiguration>(Search::All) : nullptr;
    if (!sheet) co_return;
    sheet->RegisterCustomizables(registry_);
    people_[characterId] = person;
}

std::string CharacterCustomizablesRegistry::FindCharacterId(const Episode& episode) const {
    const auto* const scenes =
        dynamic_cast<const IEpisodeFlowCutsceneProvider*>(episode.flows.Find(FlowId));
    const ICutsceneInfoDatabase* const database = cutsceneInfoDatabaseFactory_.Database();
    if (!scenes || !database) return {};
    for (const WeakObjectReference& cutscene : scenes->IterateCutscenes())
        if (const CutsceneInfo* const info = database->TryGetInfo(cutscene.guid))
            return info->UsedCharacters.empty() ? "" : info->UsedCharacters.front();
    return {};
}

#include "CharacterCustomizablesRegistry.h"

#include "engine/node/node.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/episodes/WardrobeCharacter.h"
#include "story/episodes/model/Episode.h"

Routine CharacterCustomizablesRegistry::Load(const Episode& episode) {
    if (episode.storyChoices) episode.storyChoices->RegisterCustomizables(registry_);
    const auto characterId = FindWardrobeCharacter(episode, cutsceneInfoDatabaseFactory_);
    if (!characterId || people_.contains(*characterId)) co_return;
    EnumeratorResult<CharacterTemplate> result;
    co_yield characterLoader_.LoadCharacterTemplate(*characterId, result);
    const CharacterTemplate person = result;
    auto* const sheet =
        person ? person->FindBelow<CharacterCustomizationConfiguration>(Search::All) : nullptr;
    if (!sheet) co_return;
    sheet->RegisterCustomizables(registry_);
    people_[*characterId] = person;
}

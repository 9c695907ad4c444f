/*
 * Gives developers a console command and a few calls for inspecting and changing people. Listing
 * and clothing are passed straight on to the controllers. A bare copy is made by a routine that
 * loads the template and adds a copy of it to the persistent scene. The command first loads the
 * template itself, so that it can report an unknown id, while a direct call of
 * InstantiateVisualCharacter ends silently in that case.
 */
#include "LumoraCharactersDebugger.h"

#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/cameras/RenderLayers.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/characters/model/ICharactersController.h"
#include "story/characters/model/ICharactersCustomizationController.h"

LumoraCharactersDebugger::LumoraCharactersDebugger(
    Commands& commands, ICharactersController& controller,
    ICharactersCustomizationController& charactersCustomizationController,
    ICharacterLoader& characterLoader)
    : controller_(controller),
      charactersCustomizationController_(charactersCustomizationController),
      characterLoader_(characterLoader) {
    // The command keeps pointers to this object and to commands, so both must exist for as long as
    // it can be called.
    commands.Add(
        "Characters.Copy", "Adds a bare copy of a person to the place", {{"id"}},
        [this, &commands](std::string id) { return InstantiateOrFail(std::move(id), &commands); });
}

std::vector<std::shared_ptr<Character>> LumoraCharactersDebugger::IterateAllCharacters() const {
    return controller_.IterateAllCharacters();
}

void LumoraCharactersDebugger::AddCustomization(const Character& character,
                                                const CharacterCustomization& customization) {
    // Changes the stored choice, not the Character. That one hears of it through
    // CustomizationChanged and then raises its own events.
    charactersCustomizationController_.AddCustomization(character.CharacterId(), customization);
}

void LumoraCharactersDebugger::RemoveCustomization(const Character& character,
                                                   const CharacterCustomization& customization) {
    charactersCustomizationController_.RemoveCustomization(character.CharacterId(), customization);
}

void LumoraCharactersDebugger::InstantiateVisualCharacter(const std::string& characterId) {
    // The fiber belongs to this object, so the copy is still made when the caller, such as the
    // command's routine, has already ended.
    tempFiber_.Start(CreateVisualCharacter(characterId));
}

Routine LumoraCharactersDebugger::InstantiateOrFail(std::string characterId, Commands* commands) {
    const EnumeratorResult<CharacterTemplate> found;
    co_yield characterLoader_.LoadCharacterTemplate(characterId, found);
    // A template without a configuration isn't accepted as a person, even if it could be loaded.
    if (!found.value || !found.value->Find<CharacterCustomizationConfiguration>())
        co_return commands->Fail(Format("There is nobody called \"{0}\"", characterId));
    InstantiateVisualCharacter(characterId);
}

Routine LumoraCharactersDebugger::CreateVisualCharacter(std::string characterId) {
    const EnumeratorResult<CharacterTemplate> loaded;
    co_yield characterLoader_.LoadCharacterTemplate(std::move(characterId), loaded);
    if (!loaded.value) co_return;
    // The template is shared, so only a copy goes into the scene. This bypasses
    // ICharacterPlacementController, so CharacterPlaced isn't raised and GetPlacedCharacter
    // doesn't find the copy.
    Node& copy = NodeTree::Current().PersistentScene().Add(loaded.value->Copy());
    // Set before the copy is activated, so that an inactive one doesn't first appear on another
    // layer.
    copy.SetLayerRecursively(RenderLayers::Characters);
    copy.SetActive(true);
}

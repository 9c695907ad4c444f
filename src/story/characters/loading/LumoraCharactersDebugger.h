// For developers: lists people, changes what they wear, and adds bare copies of them.
#pragma once
#include "ICharacterLoader.h"
#include "foundation/fibers/fiber.h"

class Character;
class Commands;
struct CharacterCustomization;
struct ICharactersController;
struct ICharactersCustomizationController;

class LumoraCharactersDebugger {
public:
    LumoraCharactersDebugger(Commands& commands, ICharactersController& controller,
                             ICharactersCustomizationController& charactersCustomizationController,
                             ICharacterLoader& characterLoader);

    std::vector<std::shared_ptr<Character>> IterateAllCharacters() const;
    void AddCustomization(const Character& character, const CharacterCustomization& customization);
    void RemoveCustomization(const Character& character,
                             const CharacterCustomization& customization);
    // Adds a bare copy of the person. If an earlier copy is still being loaded, that one is
    // cancelled.
    void InstantiateVisualCharacter(const std::string& characterId);

private:
    Routine InstantiateOrFail(std::string characterId, Commands* commands);
    Routine CreateVisualCharacter(std::string characterId);

    ICharactersController& controller_;
    ICharactersCustomizationController& charactersCustomizationController_;
    ICharacterLoader& characterLoader_;
    Fiber tempFiber_;
};

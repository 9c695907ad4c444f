// The people who are shown at the moment, by id.
#pragma once
#include <memory>
#include <string>
#include <vector>

class Character;
class CharacterCustomizationConfiguration;

struct ICharactersController {
    virtual ~ICharactersController() = default;
    virtual std::shared_ptr<Character> GetCharacter(const std::string& characterId) const = 0;
    // Null without a configuration. Throws if the person is already there.
    virtual std::shared_ptr<Character> CreateCharacter(
        const std::string& characterId,
        CharacterCustomizationConfiguration* customizationConfiguration) = 0;
    // Choices for the person stay stored.
    virtual void DestroyCharacter(
        const std::string& id, CharacterCustomizationConfiguration* customizationConfiguration) = 0;
    virtual std::vector<std::shared_ptr<Character>> IterateAllCharacters() const = 0;
};

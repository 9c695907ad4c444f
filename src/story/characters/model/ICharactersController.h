// Everybody who is there, by their ids.
#pragma once
#include <memory>
#include <string>
#include <vector>

class Character;
class CharacterCustomizationConfiguration;

struct ICharactersController {
    virtual ~ICharactersController() = default;
    virtual std::shared_ptr<Character> GetCharacter(const std::string& characterId) const = 0;
    // None without a sheet. Somebody who is there already is an error.
    virtual std::shared_ptr<Character> CreateCharacter(
        const std::string& characterId,
        CharacterCustomizationConfiguration* customizationConfiguration) = 0;
    // What was chosen for them stays.
    virtual void DestroyCharacter(
        const std::string& id, CharacterCustomizationConfiguration* customizationConfiguration) = 0;
    virtual std::vector<std::shared_ptr<Character>> IterateAllCharacters() const = 0;
};

#pragma once
#include "ICharactersController.h"
#include "ICharactersCustomizationController.h"

#include <map>

struct ICustomizablesRegistry;
struct ICustomizationModel;
struct ITextureDatabaseIdProvider;

// Reads and writes the stored choices for people.
class CharactersCustomizationController final : public ICharactersCustomizationController {
public:
    explicit CharactersCustomizationController(ICustomizationModel& customizationModel);

    // The key under which a category of a person is stored: "WrennaHair". Its format must stay the
    // same, because players' saves, scenes and the names of icons contain it. Other classes, such
    // as CharacterCustomizable, put it together themselves.
    static std::string GetPropID(const std::string& characterId, const std::string& category) {
        return characterId + category;
    }

    void AddCustomization(const std::string& characterId,
                          const CharacterCustomization& customization) override;
    void RemoveCustomization(const std::string& characterId,
                             const CharacterCustomization& customization) override;
    OptionalId GetCustomization(const std::string& characterId,
                                const std::string& category) const override;

private:
    ICustomizationModel& customizationModel_;
    const Connection variationChanged_;
};

class CharactersController final : public ICharactersController {
public:
    CharactersController(ICharactersCustomizationController& customizationController,
                         ICustomizablesRegistry& customizablesRegistry,
                         const ITextureDatabaseIdProvider* textureDatabaseIdProvider)
        : customizationController_(customizationController),
          customizablesRegistry_(customizablesRegistry),
          textureDatabaseIdProvider_(textureDatabaseIdProvider) {}

    std::shared_ptr<Character> GetCharacter(const std::string& characterId) const override;
    std::shared_ptr<Character> CreateCharacter(
        const std::string& characterId,
        CharacterCustomizationConfiguration* customizationConfiguration) override;
    void DestroyCharacter(const std::string& id,
                          CharacterCustomizationConfiguration* customizationConfiguration) override;
    std::vector<std::shared_ptr<Character>> IterateAllCharacters() const override;

private:
    ICharactersCustomizationController& customizationController_;
    ICustomizablesRegistry& customizablesRegistry_;
    const ITextureDatabaseIdProvider* const textureDatabaseIdProvider_;
    std::map<std::string, std::shared_ptr<Character>> characters_;
};

// What an episode lets the player change apart from its places: the looks of the person whom it
// dresses, and answers. The game's own registry only knows those who are there right now.
#pragma once
#include "foundation/fibers/routine.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/customization/core/CustomizablesRegistry.h"

struct Episode;
struct ICutsceneInfoDatabaseFactory;

struct ICharacterCustomizablesRegistry {
    virtual ~ICharacterCustomizablesRegistry() = default;
    virtual Routine Load(const Episode& episode) = 0;
    // Of all episodes that were loaded.
    virtual SharedCustomizable TryGetCustomizableFromId(const std::string& id) const = 0;
};

class CharacterCustomizablesRegistry final : public ICharacterCustomizablesRegistry {
public:
    CharacterCustomizablesRegistry(const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
                                   ICharacterLoader& characterLoader)
        : cutsceneInfoDatabaseFactory_(cutsceneInfoDatabaseFactory),
          characterLoader_(characterLoader) {}

    Routine Load(const Episode& episode) override;
    SharedCustomizable TryGetCustomizableFromId(const std::string& id) const override {
        return registry_.TryGetCustomizableFromId(id);
    }

private:
    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory_;
    ICharacterLoader& characterLoader_;
    std::map<std::string, CharacterTemplate> people_;  // by their ids
    CustomizablesRegistry registry_;
};

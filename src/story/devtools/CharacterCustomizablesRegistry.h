// The customizables of an episode that aren't in its places: the looks of the person that players
// dress, and the choices in the story. The game's own registry only has those that are loaded right
// now.
#pragma once
#include "foundation/fibers/routine.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/customization/core/CustomizablesRegistry.h"

struct Episode;
struct ICutsceneInfoDatabaseFactory;

struct ICharacterCustomizablesRegistry {
    virtual ~ICharacterCustomizablesRegistry() = default;
    virtual Routine Load(const Episode& episode) = 0;
    // From all episodes that Load was called for.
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

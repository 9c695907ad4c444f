#pragma once
#include "ICharacterCustomizablesFinder.h"

struct ICustomizablesRegistry;
struct IEpisodeCharacterCustomizablesFactory;

class CharacterCustomizablesFinder final : public ICharacterCustomizablesFinder {
public:
    CharacterCustomizablesFinder(
        IEpisodeCharacterCustomizablesFactory& episodeCharacterCustomizablesFactory,
        const ICustomizablesRegistry& customizablesRegistry,
        const ICustomizableButtonVisibilityHandler& customizableButtonVisibilityHandler)
        : episodeCustomizables_(episodeCharacterCustomizablesFactory),
          customizablesRegistry_(customizablesRegistry),
          visibility_(customizableButtonVisibilityHandler) {}

    std::vector<SharedCustomizable> FindCustomizablesWithSameTypeAsCustomizable(
        const ICustomizable& customizable) const override;
    std::vector<SharedCustomizable> FindCustomizablesWithType(CustomizableType type) const override;
    bool IsAnyVisibleWithType(CustomizableType type) const override;

private:
    IEpisodeCharacterCustomizablesFactory& episodeCustomizables_;
    const ICustomizablesRegistry& customizablesRegistry_;
    const ICustomizableButtonVisibilityHandler& visibility_;
};

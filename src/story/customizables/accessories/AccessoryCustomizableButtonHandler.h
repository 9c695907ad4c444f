// Accessories needn't be unlocked by the story. The button of a category appears once the person
// can wear something from it, and everything else of the same CustomizableType on the episode's
// person has been unlocked.
#pragma once
#include "Accessory.h"
#include "IEpisodeAccessoriesFactory.h"
#include "story/customization/choosing/ICustomizableButtonVisibility.h"

struct ICustomizablesRegistry;
struct ICustomizationModel;
struct IEpisodeModel;

class AccessoryCustomizableButtonHandler final : public ICustomizableButtonVisibilityHandler {
public:
    AccessoryCustomizableButtonHandler(const IAccessoryDatabase& database,
                                       const ICustomizationModel& customizationModel,
                                       const ICustomizationItemsModel& customizationItemsModel,
                                       const ICustomizablesRegistry& customizablesRegistry,
                                       IEpisodeAccessoriesFactory& episodeAccessoriesFactory,
                                       const IEpisodeModel& episodeModel)
        : database_(database),
          customizationModel_(customizationModel),
          customizationItemsModel_(customizationItemsModel),
          customizablesRegistry_(customizablesRegistry),
          episodeAccessoriesFactory_(episodeAccessoriesFactory),
          episodeModel_(episodeModel) {}

    bool IsVisible(const std::string& customizableId,
                   CustomizableType customizableType) const override;

private:
    bool IsUnlockedOrEmpty(const EpisodeCustomizable& customizable) const;
    bool CanBeWorn(const ICustomizableVariation& variation) const;

    const IAccessoryDatabase& database_;
    const ICustomizationModel& customizationModel_;
    const ICustomizationItemsModel& customizationItemsModel_;
    const ICustomizablesRegistry& customizablesRegistry_;
    IEpisodeAccessoriesFactory& episodeAccessoriesFactory_;
    const IEpisodeModel& episodeModel_;
};

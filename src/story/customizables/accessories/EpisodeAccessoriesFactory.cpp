/*
 * Sorts the customizable things found below a person into accessories and the rest. The
 * constructor hands this search to accessories_, which TryCreateAccessories asks for the result.
 */
#include "EpisodeAccessoriesFactory.h"

#include "AccessoryVisualizer.h"
#include "engine/node/node.h"

static EpisodeAccessories FindChangeableAccessories(const Node& person) {
    EpisodeAccessories found;
    for (const auto* const one : person.FindAllBelow<ICustomizableVisualizer>(Search::All)) {
        const EpisodeCustomizable customizable{one->Type(), one->CustomizableId()};
        // The class decides, not the type: accessories also keep their category, and the rest are
        // grouped by type.
        if (const auto* const accessory = dynamic_cast<const AccessoryVisualizer*>(one))
            found.accessories.push_back({customizable, accessory->category});
        else
            found.nonAccessories[one->Type()].push_back(customizable);
    }
    return found;
}

EpisodeAccessoriesFactory::EpisodeAccessoriesFactory(
    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
    ICharacterLoader& characterLoader)
    : accessories_(cutsceneInfoDatabaseFactory, characterLoader, FindChangeableAccessories) {}

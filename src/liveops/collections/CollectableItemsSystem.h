// Everything that collections need. The model must come before convertedItemPoints_, because it
// must be notified of new items first.
#pragma once
#include "CollectableItemsGivers.h"

// Members are initialised in the order of declaration, whatever the constructor's list says, which
// is why private and public ones alternate: database_ and services_ have to exist before the
// model, the new item giver and the points handler are built from them.
class CollectableItemsSystem {
    const CollectableItemsDefinitionDatabase database_ =
        DefinitionAssetLocator::GetDefinitionDatabase();

public:
    CollectableItemsSystem(IUserSettings& userSettings,
                           const IUserSettingsGetter<CollectableItemsPersistableState>& state,
                           const IConfigGetter<CollectableItemsConfig>& config,
                           ICollectableItemsInventoryProvider& inventory,
                           IGameItemsDistributor& distributor,
                           const IMainProgressionModel& mainProgression)
        : services_{userSettings, state, config, inventory, mainProgression},
          collectableItemsNewItemGiver(services_, distributor),
          collectableItemsRewardGiver(distributor) {}

private:
    // Moving this below the model would build the model from an object that isn't constructed yet.
    const CollectableItemsServices services_;

public:
    CollectableItemsModel collectableItemsModel{database_, services_};
    CollectableItemsNewItemGiver collectableItemsNewItemGiver;
    CollectableItemsRewardGiver collectableItemsRewardGiver;

private:
    const CollectableItemsConvertedItemPointsHandler convertedItemPoints_{database_, services_};
};

// Creates the boosters, their prices and their free tokens.
#pragma once
#include "BoosterFreeTokens.h"
#include "BoosterModel.h"
#include "BoostersCostProvider.h"
#include "BoostersMetaData.h"

struct BoostersSystem {
    BoostersSystem(IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
                   const BoostersMetaData& metaData = BoostersMetaData::Load())
        : boostersFreeTokens(inventory, metaData),
          boosters(inventory, unlimitedItems, boostersFreeTokens, metaData) {}

    BoostersCostProvider costs;
    BoosterFreeTokens boostersFreeTokens;
    BoosterModel boosters;
};

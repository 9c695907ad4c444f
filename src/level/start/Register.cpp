#include "BoostersSystem.h"
#include "boot/di/Container.h"
#include "economy/items/IUnlimitedItemsService.h"
#include "engine/node/content_check.h"

void RegisterBoosters(Container& c) {
    constexpr auto name = "BoostersSystemBuilder";
    c.Add<BoostersSystem, IInventoryService, IUnlimitedItemsService>(name);
    c.Gives(name, &BoostersSystem::costs).As<IBoostersCostProvider>();
    c.Gives(name, &BoostersSystem::boostersFreeTokens).As<IBoosterFreeTokens>();
    c.Gives(name, &BoostersSystem::boosters).As<IBoosterModel>();
}

void RegisterBoostersClasses() { RegisterData<BoostersMetaData>(BoostersMetaData::path); }

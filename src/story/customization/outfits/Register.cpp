#include "NoOutfits.h"
#include "boot/di/Container.h"

void RegisterOutfits(Container& c) {
    c.AddClass<NoOutfits>("NoOutfits").As<IOutfitsCustomizationModel>();
}

#include "PlacementsConfig.h"

#include "Placements.h"

#include <stdexcept>

const PlacementConfigData* PlacementsConfig::Find(std::string_view placement) const {
    const auto pointer = [](const auto& data) { return data ? &*data : nullptr; };
    if (placement == Placements::MainFlow.ID) return pointer(main);
    if (placement == Placements::MainFlowAppFocus.ID) return pointer(mainFlowAppFocus);
    throw std::logic_error("There is no placement \"" + std::string(placement) + "\"");
}

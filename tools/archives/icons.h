// Icons of all that the player can choose, drawn from the same shape files as the things
// themselves. A file Icons.json in a folder of content/Textures says of what: { of: "Furniture" }.
#pragma once
#include "ArchiveKinds.h"

struct PlannedIcon {
    std::string id;  // "tabletable-oak", "WrennaHairwrenna-curls"
    FileToPack file;
    std::string defaultFabricId = {};  // the same picture, where the cloth can be chosen
};
std::vector<PlannedIcon> PlanIcons(const std::string& sources, const std::string& list);

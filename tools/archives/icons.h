// Icons of furniture, clothes, accessories and hair colours, drawn from the same shape files as the
// things themselves. An Icons.json file in a folder of content/Textures says what to draw there,
// for example { of: "Furniture" }.
#pragma once
#include "ArchiveKinds.h"

struct PlannedIcon {
    std::string id;  // "tabletable-oak", "WrennaHairwrenna-curls"
    FileToPack file;
    std::string defaultFabricId = {};  // another id of this picture, if the fabric can be chosen
};
std::vector<PlannedIcon> PlanIcons(const std::string& sources, const std::string& list);

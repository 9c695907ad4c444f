// The areas of the story's map, as the content lists them.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct MapAreaInfo {
    std::string areaId;    // the name of its archive
    std::string areaName;  // in English; also its id in the menu
    // Must be the episodes of the pins in the area's picture, because the line-up and the area's
    // lock only use this list.
    std::vector<std::string> episodePinIds;

    void Members(MemberList& m) {
        m("areaId", areaId);
        m("areaName", areaName, Mark::SourceText);
        m("episodePinIds", episodePinIds);
    }
};

struct MapAreaDatabase {
    static constexpr const char* path = "MapAreas/MapAreaDatabase";
    std::vector<MapAreaInfo> mapAreaInfos;
    void Members(MemberList& m) { m("mapAreaInfos", mapAreaInfos); }
};

// All boosters in the game, from the content files.
#pragma once
#include "IBoosterModel.h"

struct BoostersMetaData {
    static constexpr auto path = "BoostersMetaData";

    std::vector<BoosterMetaData> metaData;

    static const BoostersMetaData& Load();

    void Members(MemberList& m) { m("metaData", metaData); }
    const BoosterMetaData* Get(std::string_view id) const;  // or null
};

// The boosters that the game offers, as content describes them. Their order is that of all buttons.
#pragma once
#include "IBoosterModel.h"

struct BoostersMetaData {
    static constexpr auto path = "BoostersMetaData";

    std::vector<BoosterMetaData> metaData;

    static const BoostersMetaData& Load();

    void Members(MemberList& m) { m("metaData", metaData); }
    const BoosterMetaData* Get(std::string_view id) const;  // or null
};

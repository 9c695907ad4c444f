// Beside a FabricVisualizer: fabrics that are offered to this person whether the player owns them
// or not.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"

struct PreferredFabricItem {
    std::string id;
    void Members(MemberList& m) { m("id", id); }
};

class PreferredFabrics final : public Component {
public:
    std::vector<PreferredFabricItem> items;

    void Members(MemberList& m) override { m("items", items); }
    std::vector<std::string> PreferredVariationIds() const {
        std::vector<std::string> ids;
        for (const PreferredFabricItem& item : items) ids.push_back(item.id);
        return ids;
    }
};

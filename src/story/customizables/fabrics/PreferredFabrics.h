// Fabrics that are offered to this person even if the player doesn't own them. Put this next to a
// FabricVisualizer.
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

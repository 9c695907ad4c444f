// Fabrics that the player can have clothes and furniture made of. Their pictures are textures with
// the same ids.
#pragma once
#include "foundation/values/vector.h"
#include "story/customization/items/CustomizationItemDatabase.h"

struct Fabric final : CustomizationItem {
    std::string typeId;     // how it shines: a FabricType
    bool external = false;  // won only once the player has seen it
    Vector2 scale{1, 1};    // of its picture on furniture

    const std::string& Domain() const override;
    void Members(MemberList& m) {
        CustomizationItem::Members(m);
        m("typeId", typeId);
        m("external", external);
        m("scale", scale);
    }
};

using IFabricDatabase = ICustomizationItemDatabase<Fabric>;

struct FabricDatabase final : CustomizationItemDatabase<Fabric> {
    static constexpr const char* path = "Fabrics/FabricDatabase";
};

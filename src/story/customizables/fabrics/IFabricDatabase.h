// Fabrics for clothes and furniture. Their pictures are textures with the same ids.
#pragma once
#include "foundation/values/vector.h"
#include "story/customizables/ItemKind.h"

struct Fabric final : CustomizationItemOf<Fabric> {
    static constexpr ItemKindNames kind{"Fabrics", "Fabrics", "Fabrics/FabricDatabase", "Fabric"};

    std::string typeId;     // how it shines: a FabricType
    bool external = false;  // can't be won until the player has seen it
    Vector2 scale{1, 1};    // of its picture on furniture

    void Members(MemberList& m) {
        CustomizationItem::Members(m);
        m("typeId", typeId);
        m("external", external);
        m("scale", scale);
    }
};

using IFabricDatabase = ICustomizationItemDatabase<Fabric>;
using FabricDatabase = CustomizationItemDatabase<Fabric>;
using FabricVariation = ItemVariation<Fabric>;
using FabricCustomizable = ItemCustomizable<Fabric>;

// Something that people wear besides their clothes: glasses, a scarf. Each has a folder with its id
// in content/Attachments.
#pragma once
#include "foundation/records/marks.h"
#include "story/customizables/ItemKind.h"

struct Accessory final : CustomizationItemOf<Accessory> {
    static constexpr ItemKindNames kind{
        .domain = "Accessories",
        .group = "Fabrics",
        .databasePath = "Accessories/AccessoryDatabase",
        .command = "Accessory",
    };

    // "Glasses". People wear at most one accessory of each category. Players see this name.
    std::string category;

    std::string NameForTools() const { return name + " " + category; }
    void Members(MemberList& m) {
        CustomizationItem::Members(m);
        m("category", category, Mark::SourceText);
    }
};

using IAccessoryDatabase = ICustomizationItemDatabase<Accessory>;
using AccessoryDatabase = CustomizationItemDatabase<Accessory>;
using AccessoryCustomizable = ItemCustomizable<Accessory>;
using AccessoryVariation = ItemVariation<Accessory>;

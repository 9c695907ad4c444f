// What people put on besides their clothes: glasses, a scarf. Each is a folder with its id in
// content/Attachments.
#pragma once
#include "story/customizables/ItemKind.h"

struct Accessory final : KindItem<Accessory> {
    static constexpr ItemKindNames kind{
        .domain = "Accessories",
        .group = "Fabrics",
        .databasePath = "Accessories/AccessoryDatabase",
        .command = "Accessory",
    };

    std::string category;  // "Glasses": a person wears one of each

    std::string NameForTools() const { return name + " " + category; }
    void Members(MemberList& m) {
        CustomizationItem::Members(m);
        m("category", category);
    }
};

using IAccessoryDatabase = ICustomizationItemDatabase<Accessory>;
using AccessoryDatabase = CustomizationItemDatabase<Accessory>;
using AccessoryCustomizable = ItemCustomizable<Accessory>;

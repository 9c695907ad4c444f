// Earrings, glasses, bags: items that people wear, and which of them the person of an episode can.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/customization/items/CustomizationItemDatabase.h"

#include <map>

struct Episode;

struct Accessory final : CustomizationItem {
    std::string category;  // "Earrings": a person wears one of each

    const std::string& Domain() const override {
        static const std::string domain = "Accessories";
        return domain;
    }
    void Members(MemberList& m) {
        CustomizationItem::Members(m);
        m("category", category);
    }
};

using IAccessoryDatabase = ICustomizationItemDatabase<Accessory>;

struct AccessoryDatabase final : CustomizationItemDatabase<Accessory> {
    static constexpr const char* path = "Accessories/AccessoryDatabase";
};

struct EpisodeCustomizable {
    CustomizableType customizableType = CustomizableType::Primary;
    std::string id;
};
struct EpisodeAccessory : EpisodeCustomizable {
    std::string category;
};
struct EpisodeAccessories {
    std::vector<EpisodeAccessory> accessories;
    std::map<CustomizableType, std::vector<EpisodeCustomizable>> nonAccessories;
};

struct IEpisodeAccessoriesFactory {
    virtual ~IEpisodeAccessoriesFactory() = default;
    // None while nobody is known; ask again later.
    virtual const EpisodeAccessories* TryCreateAccessories(const Episode* episode) = 0;
};

// Until there are any.
struct NoAccessories final : IAccessoryDatabase, IEpisodeAccessoriesFactory {
    std::vector<const Accessory*> Items() const override { return {}; }
    void SetItems(std::vector<Accessory>) override {}
    const EpisodeAccessories* TryCreateAccessories(const Episode*) override { return nullptr; }
};

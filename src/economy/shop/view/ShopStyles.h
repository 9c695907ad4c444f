// Templates of the packs. Each kind of pack has a table that maps the styles in the configuration
// to templates.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/types/schema.h"

struct ViewItemData {
    std::string Id;
    TemplatePath item;

    void Members(MemberList& m);
};

struct ViewItemCollection {
    static constexpr auto gemPacks = "Shop/GemPacks/GemPackCollection";
    static constexpr auto specialPacks = "Shop/SpecialPacks/SpecialPackCollection";

    std::vector<ViewItemData> viewItems;

    void Members(MemberList& m) { m("viewItems", viewItems); }
    const ViewItemData* GetViewItemData(std::string_view id) const;  // the first match, or null
    std::vector<std::string> GetViewItemIds() const;

    static const ViewItemCollection& Load(const char* path);
};

// The styles that the editor for configuration documents offers.
struct GemPackStyles : ICustomSchemaEnumValuesProvider {
    static constexpr auto identifier = "GemPackStyles";
    std::vector<std::string> GetValues() const override;
    std::string GetEnumIdentifier() const override { return identifier; }
};
struct SpecialPackStyles : ICustomSchemaEnumValuesProvider {
    static constexpr auto identifier = "SpecialPackStyles";
    std::vector<std::string> GetValues() const override;
    std::string GetEnumIdentifier() const override { return identifier; }
};

// The "Placements" section of the configuration: which pop-ups run at each placement, in which
// order, and how many views they may show.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <vector>

NAMED_ENUM(PlacementCategory, Monetization, Default)

// A view limit below 1 means no limit.
struct PlacementConfigData {
    struct PlacementRunnableData {
        std::string id;
        bool enabled = false;
        PlacementCategory category = PlacementCategory::Monetization;

        void Members(MemberList& m) {
            m("ID", id);
            m("Enabled", enabled);
            m("PlacementCategory", category);
        }
    };
    struct PlacementCategoryViewLimitData {
        PlacementCategory category = PlacementCategory::Monetization;
        int viewLimit = 0;

        void Members(MemberList& m) {
            m("Category", category);
            m("ViewLimit", viewLimit);
        }
    };

    int viewLimit = 0;
    std::vector<PlacementRunnableData> unskippableRunnables;  // run first, and ignore the limits
    std::vector<PlacementRunnableData> skippableRunnables;    // run while the limits allow it
    std::vector<PlacementCategoryViewLimitData> categoryViewLimits;

    void Members(MemberList& m) {
        m("ViewLimit", viewLimit);
        m("Unskippable", unskippableRunnables);
        m("Skippable", skippableRunnables);
        m("CategoryViewLimit", categoryViewLimits);
    }
};

struct PlacementsConfig {
    std::optional<PlacementConfigData> main, mainFlowAppFocus;

    void Members(MemberList& m) {
        m("Main", main, "Invoked on entering the main screen.");
        m("MainFlowAppFocus", mainFlowAppFocus,
          "Invoked on app regaining focus and being on main screen");
    }

    // Finds a placement by its id. Null if the configuration doesn't have it. Throws if the game
    // has no such placement.
    const PlacementConfigData* Find(std::string_view placement) const;
};

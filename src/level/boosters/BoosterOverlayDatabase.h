// The overlay that each booster shows while the player aims or confirms it.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <string>
#include <vector>

// Links a booster's id to the template of its overlay.
struct BoosterOverlayConfiguration {
    std::string boosterID;
    TemplatePath overlay;

    void Members(MemberList& m) {
        m("boosterID", boosterID);
        m("overlay", overlay);
    }
};

struct BoosterOverlayDatabase {
    // The container looks the database up under this path.
    static constexpr auto path = "LevelPlaying/BoosterOverlayDatabase";
    std::vector<BoosterOverlayConfiguration> boosterOverlayConfigurations;

    void Members(MemberList& m) { m("boosterOverlayConfigurations", boosterOverlayConfigurations); }
    // Searches from the front, so the first of two entries with the same id wins. The result
    // points into the vector and is valid only until the vector changes.
    const BoosterOverlayConfiguration* TryGetBoosterOverlayConfiguration(  // or null
        std::string_view boosterID) const {
        const auto found = std::ranges::find(boosterOverlayConfigurations, boosterID,
                                             &BoosterOverlayConfiguration::boosterID);
        return found == boosterOverlayConfigurations.end() ? nullptr : &*found;
    }
};

// A canvas on which rewards fly to their counters.
#pragma once
#include "economy/visuals/InventoryWidget.h"
#include "economy/visuals/ShownItems.h"
#include "engine/motion/register.h"
#include "foundation/call_log.h"
#include "rewards/effects/LandingSound.h"
#include "rewards/effects/RewardEffectParts.h"
#include "rewards/effects/RewardMoveEffects.h"
#include "story/media/IManagedSoundEffectPlayer.h"

#include <cmath>

void RegisterRewardEffectClasses();

struct Flights : ShownItems {
    static void SetUpTestSuite() {
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        ShownItems::SetUpTestSuite();
        RegisterMotion();
        RegisterRewardEffectClasses();
    }

    Flights() {
        frameClock.step = 0.125f;
        // Plain squares of 40 units that fly for half a second.
        const auto effect = [](const std::string& kind, const std::string& members,
                               const std::string& shown) {
            return "{ place: { width: 40, height: 40 }, " + kind + ": { " + members +
                   ", duration: 0.5 }, children: { Shown: { place: { width: 40, height: 40 }, " +
                   shown + ": {} } } }";
        };
        const std::string icon = R"(icon: "Shown", widget: "Shown")",
                          parts = "Group: {}, GameItemWidget";
        files["Icon"] = effect("IconCollectionMoveEffect", icon, parts);
        files["Fading"] = effect("IconCollectionMoveEffectWithFade", icon, parts);
        files["Coin"] = effect("InventoryItemMoveEffect", R"(item: "Coin")", "Image");
        files["Item"] =
            effect("GameItemCollectionMoveEffect", R"(widget: "Shown")", "GameItemWidget");
    }

    Node& Place(const std::string& name, float x, float y, float size = 20) {
        Node& node =
            Show(Format("{ place: { x: {0}, y: {1}, width: {2}, height: {2} } }", x, y, size));
        node.name = name;
        return node;
    }

    InventoryWidget& Counter(const std::string& item, float x, float y) {
        return *Show(Format(R"({ place: { x: {1}, y: {2}, width: 20, height: 20 }, Text: {},
            InventoryWidget: { item: "{0}", label: ".", collectPosition: "." } })",
                            item, x, y))
                    .Find<InventoryWidget>();
    }

    // The node's position, measured from the middle of the screen.
    std::string PlaceOf(const Node& node) const {
        const Vector3 place = node.WorldPosition() - screen.WorldPosition();
        return Format("{0} {1}", std::lround(place.x), std::lround(place.y));
    }

    std::size_t Flying() { return screen.FindAllBelow<RewardMoveEffect>(Search::All).size(); }

    const InventoryWidgetHandler counters{inventory};
};

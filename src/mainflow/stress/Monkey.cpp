/*
 * Picks random console commands and runs them one after another. Play gets each command as text
 * from ChooseAction, which either presses a node found by walking the active tree or takes an
 * entry from a fixed list. All choices draw from one seeded generator, so a seed repeats the same
 * actions only as long as the game offers the same buttons at the same moments.
 */
#include "Monkey.h"

#include "engine/canvas/pointer.h"
#include "engine/canvas/pointer_dispatcher.h"
#include "engine/node/node.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <vector>

static bool HandlesClicks(const Node& node) {
    return std::ranges::any_of(node.Components(), [](const auto& component) {
        const IPointerHandler* const handler =
            component->Running() ? As<IPointerHandler>(*component) : nullptr;
        return handler && (handler->HandledActions() & int(PointerAction::Click));
    });
}

// Adds the nodes that can be pressed, in the order of the tree. Skips the views for quitting the
// game, which would end the test.
static void AddPressable(const Node& node, std::vector<const Node*>& found) {
    // Returning here leaves out everything below the node too, not just the node itself.
    if (!node.Active() || node.name.starts_with("QuitGame")) return;
    if (node.FindRectangle() && HandlesClicks(node) && PointerDispatcher().CanBePressed(node))
        found.push_back(&node);
    for (const auto& child : node.RawChildren()) AddPressable(*child, found);
}

std::string Monkey::PressRandomButton() {
    std::vector<const Node*> all;
    AddPressable(NodeTree::Current().Root(), all);
    // There is nothing to draw from, so this deed is spent on giving the game time to show a
    // button.
    if (all.empty()) return "Wait 0.5";
    const std::string path = all[std::size_t(random_.Range(0, int(all.size())))]->Path();
    // Quotes keep a path with a space in it together as one argument.
    return Format(path.contains(' ') ? "Input.Press \"{0}\"" : "Input.Press {0}", path);
}

std::string Monkey::ChooseAction() {
    // Repeated entries raise the odds. Escape fills 3 of the 25 places, and the list is used for 3
    // deeds in 10, so about 3.6% of the deeds are Escape.
    constexpr const char* others[] = {
        "Input.Key Escape",
        "Input.Key Escape",
        "Input.Key Escape",
        "Wait 0.1",
        "Wait 0.5",
        "Wait 3",
        "Levels.Win",
        "Levels.Win",
        "Levels.Lose",
        "Clock.Forward 600",
        "Clock.Forward 90000",
        "Cloud.Synchronize",
        "Service.Away on",
        "Service.Away off",
        "Service.Away off",
        "Restart",
        "Device.Message onResume",
        "Service.Answer * lost 1",
        "Store.Settle pay",
        "Store.Repeat",
        "Service.Begin special-offer/harbour",
        "Service.Push A B",
        "Input.Type a@b.cd",
        "Service.GiftLink tide Inventory.Coin 5",
        "Device.Message onOpenUrl harbour-tailor://engagement-reward/tide"};
    constexpr int pressesOfTen = 7;
    if (random_.Range(0, 10) < pressesOfTen) return PressRandomButton();
    return others[random_.Range(0, int(std::size(others)))];
}

// A command that can't be run right now is no error: the next one follows.
Routine Monkey::Play(int deeds) {
    for (int i = 0; i < deeds; ++i) {
        const std::string deed = ChooseAction();
        // Printed before it runs, so the output names the action even if it brings the game down.
        PrintLine(deed);
        co_yield commands_.Run(deed);
    }
    co_yield commands_.Run("Wait 0");  // clears the last failure
}

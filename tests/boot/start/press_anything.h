// Presses some buttons at random, even while screens open and close, with a service that fails in
// between. The caller checks that the player has lost nothing, and got nothing twice.
#pragma once
#include "engine/canvas/button.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/random/random.h"
#include "ui/toolkit/input/UIButton.h"

#include <algorithm>

struct Playground {
    std::vector<std::string> parts;   // names of buttons; none of them leads into a level
    std::vector<std::string> events;  // commands, in addition to the usual ones
};

template <class Kind> void AddShown(std::vector<std::function<void()>>& presses,
                                    const std::vector<std::string>& parts, void (Kind::*press)()) {
    for (Kind* const one : NodeTree::Current().Root().FindAllBelow<Kind>())
        if (one->Owner().Active() && std::ranges::count(parts, one->Owner().name))
            presses.push_back([one, press] { (one->*press)(); });
}

inline Routine PressAnything(Commands* commands, int times, Playground playground) {
    SeededRandom random(7);
    const auto pick = [&random](const auto& from) -> auto& {
        return from[std::size_t(random.Range(0, int(from.size())))];
    };
    playground.events.insert(playground.events.end(),
                             {"Restart", "Service.Answer * lost 1", "Service.Answer * 500 2",
                              "Service.Away on", "Service.Away off", "Input.Key Escape"});
    for (int i = 0; i < times; ++i) {
        for (int frames = random.Range(0, 30); frames > 0; --frames) co_yield NextStep;
        if (random.Range(0, 12) == 0)
            if (const Routine work = commands->Run(pick(playground.events))) co_yield work;
        std::vector<std::function<void()>> presses;
        AddShown(presses, playground.parts, &Button::Press);
        AddShown(presses, playground.parts, &UIButton::FireEvent);
        if (!presses.empty()) pick(presses)();
    }
    std::ignore = commands->Run("EndRefusal");  // an event that couldn't happen is no failure
}

#include "PinsCommands.h"

#include "PullThePins.h"
#include "PullThePinsGameManager.h"
#include "engine/input/input.h"
#include "foundation/console/commands.h"
#include "foundation/console/record_file.h"
#include "foundation/text/format.h"
#include "minigames/frame/view/MinigameFlowRunner.h"
#include "minigames/frame/view/MinigamePlayCommand.h"
#include "minigames/pins/PinOrders.h"

namespace pins {
namespace {
void Print(const PlayedLevel& played) {
    static constexpr const char* states[] = {"playing", "lost", "won"};
    const Structure& structure = played.structure;
    PrintLine(Format("state {0}", states[int(structure.GetState())]));
    PrintLine(Format("in {0} of {1}", structure.CollectedAmount(), played.level.coal.size()));
    for (const Pin& pin : structure.Pins())
        PrintLine(Format("pin {0} {1}", pin.Name(), pin.IsPulled() ? "pulled" : "in"));
    for (const auto type : {CollectableObjectType::Coal, CollectableObjectType::BurningCoal})
        PrintLine(Format("left {0} {1}", NameOfChoice(type), structure.LeftAmount(type)));
}

Routine PrintOrders(std::shared_ptr<PlayedLevel> played) {
    static constexpr const char* ends[] = {"won", "lost", "stuck"};
    PinOrders orders(played->level);
    for (bool more = true; more; co_yield NextStep) {
        more = orders.TryNext();
        std::string line = ends[orders.Last().end];
        for (const std::string& pin : orders.Last().pulled) line += " " + pin;
        PrintLine(line);
    }
}

// Taps the ring, as a player does. Fails if that is outside the window or behind a button.
Routine Pull(Commands* commands, std::shared_ptr<PlayedLevel> played, const Pin* pin,
             Vector2 onScreen) {
    input.MovePointer(onScreen);
    input.PressButton(PointerButton::Left);
    co_yield NextStep;
    input.PressButton(PointerButton::Left, false);
    co_yield NextStep;
    do co_yield NextStep;
    while (!played->structure.IsStill() && played->structure.GetState() == GameState::Playing);
    if (!pin->IsPulled()) commands->Fail(Format("The pin \"{0}\" can't be reached", pin->Name()));
}

PullThePinsGameManager* FindPlayed(const MinigameInPlay& inPlay) {
    return inPlay.flow ? dynamic_cast<PullThePinsGameManager*>(inPlay.flow->CurrentAttempt())
                       : nullptr;
}

std::vector<std::string> NamesOfPins(const PullThePins& minigame) {
    std::vector<std::string> names;
    if (minigame.Latest())
        for (const Pin& pin : minigame.Latest()->structure.Pins()) names.push_back(pin.Name());
    return names;
}
}  // namespace

PinsCommands::PinsCommands(Commands& commands, PullThePins& minigame, MinigameInPlay& inPlay,
                           LumoraMinigamesFlowsFactory& flowsFactory,
                           const MinigamesVisitServices& visitServices) {
    const auto latest = [&commands, &minigame] {
        if (!minigame.Latest()) commands.Fail("No level with pins has been played yet");
        return minigame.Latest();
    };
    commands.Add("Pins.Load", "Plays a level with pins from a file", {{"file"}},
                 [&](std::string file) -> Routine {
                     auto level = ReadRecordFile<PullThePinsLevel>(file);
                     if (level)
                         return PlayMinigameLevel(
                             &commands, &visitServices, &inPlay,
                             flowsFactory.CreateFlow(minigame.CreateFlow(std::move(*level))));
                     commands.Fail(level.error());
                     return {};
                 });
    commands.Add("Pins.Print", "Prints the state of the latest level with pins", [=] {
        if (const auto played = latest()) Print(*played);
    });
    commands.Add("Pins.Pull", "Taps a pin, and waits until nothing moves",
                 {{"name", [&] { return NamesOfPins(minigame); }}},
                 [&](std::string name) -> Routine {
                     PullThePinsGameManager* const manager = FindPlayed(inPlay);
                     Pin* const pin = manager ? manager->Played().structure.FindPin(name) : nullptr;
                     if (!manager)
                         commands.Fail("No level with pins is being played");
                     else if (!pin)
                         commands.Fail(Format("There is no pin \"{0}\"", name));
                     else if (pin->IsPulled())
                         commands.Fail(Format("The pin \"{0}\" has already been pulled", name));
                     else
                         return Pull(&commands, minigame.Latest(), pin,
                                     manager->TapDetector.ToScreen(pin->Ring()));
                     return {};
                 });
    commands.Add("Pins.Orders", "Tries all orders of the pins, and prints the results",
                 [=, &commands]() -> Routine {
                     const auto played = latest();
                     if (!played) return {};
                     if (played->level.pins.size() <= PinOrders::maxPins)
                         return PrintOrders(played);
                     commands.Fail(Format("Only works with up to {0} pins", PinOrders::maxPins));
                     return {};
                 });
}
}  // namespace pins

#include "SpinningSystem.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/locations/GameObjectId.h"
#include "story/locations/ILocationSwitcherEvents.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- turning back
template <class Raised> static Connection ConnectToAll(Raised& event,
                                                       SpinnerPivotControllerRegistry& registry,
                                                       void (SpinnerPivotController::*what)()) {
    return event.Connect([&registry, what](auto&&...) {
        for (SpinnerPivotController* const one : registry.Controllers()) (one->*what)();
    });
}

SpinnerResetter::SpinnerResetter(
    SpinnerPivotControllerRegistry& registry, IPlayCutsceneEvents& playCutsceneEvents,
    IBackgroundCutsceneControllerEvents& backgroundCutsceneControllerEvents,
    ILocationSwitcherEvents& locationSwitcherEvents,
    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents)
    : connections_([&] {
          constexpr auto reset = &SpinnerPivotController::Reset;
          constexpr auto toFocus = &SpinnerPivotController::SpinToFocus;
          std::vector<Connection> all;
          all.push_back(
              ConnectToAll(backgroundCutsceneControllerEvents.WillStart, registry, reset));
          all.push_back(ConnectToAll(playCutsceneEvents.CutsceneStarted, registry, reset));
          all.push_back(ConnectToAll(locationSwitcherEvents.SwitchStarted, registry, reset));
          all.push_back(ConnectToAll(chooseCustomizationFlowEvents.FlowEnded, registry, toFocus));
          all.push_back(ConnectToAll(chooseCustomizationFlowEvents.StartApplyingSelection, registry,
                                     toFocus));
          return all;
      }()) {}

SpinningSystem::SpinningSystem(
    ISceneObjectAnimationPlayerFactory& animationPlayerFactory, IViewStack& viewStack,
    IPlayCutsceneEvents& playCutsceneEvents,
    IBackgroundCutsceneControllerEvents& backgroundCutsceneControllerEvents,
    ILocationSwitcherEvents& locationSwitcherEvents,
    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
    ICharacterPlacementController& characterPlacementController, IActivityEvents& activity)
    : characterSpinnerController(registry, characterPlacementController),
      dragAreaHandler_(registry, activity),
      eventAnimatorController_(events_, viewStack, animationPlayerFactory),
      resetter_(registry, playCutsceneEvents, backgroundCutsceneControllerEvents,
                locationSwitcherEvents, chooseCustomizationFlowEvents),
      cutsceneCharacterSpinningController_(characterPlacementController,
                                           chooseCustomizationFlowEvents, registry) {}

// ---------------------------------------------------------------- frame rate and commands
bool SpinningFPSContextProvider::RequireHighFPS() const {
    return std::ranges::any_of(registry_.Controllers(),
                               [](const auto* one) { return one->IsMoving(); });
}

static std::string NameOf(const SpinnerPivotController& controller) {
    const Node& turned = *controller.Pivot().Transform();
    const auto* const object = turned.FindAbove<IObjectId>(Search::All);
    return object ? object->Id() : turned.name;
}

SpinningCommands::SpinningCommands(Commands& commands,
                                   const SpinnerPivotControllerRegistry& registry) {
    commands.Add("Spin.Print",
                 "Prints who can be turned right now, and by how many degrees they are turned",
                 [&registry] {
                     for (const SpinnerPivotController* const one : registry.Controllers())
                         PrintLine(Format("spin {0} {1}", NameOf(*one),
                                          (std::lround(one->Rotation()) % 360 + 360) % 360));
                 });
}

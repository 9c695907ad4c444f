#pragma once
#include "CharacterSpinnerController.h"
#include "SpinnerInput.h"
#include "SpinnerPivot.h"
#include "diagnostics/frames/IDynamicFPSContextProvider.h"

class Commands;
struct IBackgroundCutsceneControllerEvents;
struct ILocationSwitcherEvents;
struct IPlayCutsceneEvents;

class SpinnerPivotHandler final : ComponentLifecycleHandler<SpinnerPivot> {
public:
    explicit SpinnerPivotHandler(SpinnerPivotControllerRegistry& registry)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), registry_(registry) {}

private:
    void InitializeComponent(SpinnerPivot& pivot) override { registry_.Add(pivot); }
    void TeardownComponent(SpinnerPivot& pivot) override { registry_.Remove(pivot); }
    SpinnerPivotControllerRegistry& registry_;
};

// Turns people back when a scene or a change of place begins, and when a choice is applied or ends.
class SpinnerResetter {
public:
    SpinnerResetter(SpinnerPivotControllerRegistry& registry,
                    IPlayCutsceneEvents& playCutsceneEvents,
                    IBackgroundCutsceneControllerEvents& backgroundCutsceneControllerEvents,
                    ILocationSwitcherEvents& locationSwitcherEvents,
                    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents);

private:
    const std::vector<Connection> connections_;
};

class SpinningSystem {
    ISpinnerPivotEvents events_;

public:
    SpinningSystem(ISceneObjectAnimationPlayerFactory& animationPlayerFactory,
                   IViewStack& viewStack, IPlayCutsceneEvents& playCutsceneEvents,
                   IBackgroundCutsceneControllerEvents& backgroundCutsceneControllerEvents,
                   ILocationSwitcherEvents& locationSwitcherEvents,
                   IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
                   ICharacterPlacementController& characterPlacementController,
                   IActivityEvents& activity);

    SpinnerPivotControllerRegistry registry{events_};
    CharacterSpinnerController characterSpinnerController;

private:
    SpinnerPivotHandler pivotHandler_{registry};
    SpinnerButtonHandler buttonHandler_{registry};
    SpinnerDragAreaHandler dragAreaHandler_;
    SpinnerControlsHandler controlsHandler_{registry};
    SpinnerEventAnimatorController eventAnimatorController_;
    // Notified before the next member, which removes its pivot after a choice.
    SpinnerResetter resetter_;
    CutsceneCharacterSpinningController cutsceneCharacterSpinningController_;
};

// Asks for a high frame rate while somebody turns. Otherwise, people are drawn less often if nobody
// touches anything.
class SpinningFPSContextProvider final : public IDynamicFPSContextProvider {
public:
    SpinningFPSContextProvider(const SpinnerPivotControllerRegistry& registry,
                               IDynamicFPSContextProviderRegistry& providers)
        : registry_(registry) {
        providers.RegisterContextProvider(*this);
    }
    const char* Name() const override { return "Spinning"; }
    bool RequireHighFPS() const override;

private:
    const SpinnerPivotControllerRegistry& registry_;
};

struct SpinningCommands {
    SpinningCommands(Commands& commands, const SpinnerPivotControllerRegistry& registry);
};

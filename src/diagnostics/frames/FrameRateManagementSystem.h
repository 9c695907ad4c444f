// Sets the frame rate in each frame, and which of the frames are drawn.
#pragma once
#include "DynamicFrameRate.h"
#include "EnergySavingManagement.h"
#include "FPSManagementSettingsGetter.h"

class Commands;

class FrameRateManagementSystem {
public:
    FrameRateManagementSystem(IConfigGetter<FrameRateManagementConfiguration>& configGetter,
                              IDeviceTier& deviceTier, IApplicationLifeCycleEvents& lifeCycleEvents)
        : settings_(configGetter, deviceTier),
          energySaving_(settings_, registry),
          assessor_(model, settings_, energySaving_, fpsCalculator_, lifeCycleEvents),
          updater_(model, settings_, energySaving_) {}

    FrameRateManagementModel model;
    DynamicFPSContextProviderRegistry registry;

private:
    const FPSManagementSettingsGetter settings_;
    EnergySavingManagement energySaving_;
    const UnscaledDeltaTimeFPSCalculator fpsCalculator_;
    DynamicFrameRateAssessor assessor_;
    DynamicFrameRateUpdater updater_;
};

class DynamicFrameRateConsoleCommands {
public:
    DynamicFrameRateConsoleCommands(Commands& commands, FrameRateManagementModel& model,
                                    DynamicFPSContextProviderRegistry& registry);
};

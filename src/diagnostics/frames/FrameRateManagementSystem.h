// Sets the frame rate in each frame, and decides which frames are drawn.
#pragma once
#include "DynamicFrameRate.h"
#include "EnergySavingManagement.h"
#include "FPSManagementSettingsGetter.h"

#include <memory>
#include <string>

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

// Shows the frame rate, and what needs all frames, by command and in the panel "Machine".
class DynamicFrameRateConsoleCommands {
public:
    DynamicFrameRateConsoleCommands(Commands& commands, const FrameRateManagementModel& model,
                                    const DynamicFPSContextProviderRegistry& registry,
                                    const IDeviceTier& deviceTier);

private:
    std::string Report() const;

    const FrameRateManagementModel& model_;
    const DynamicFPSContextProviderRegistry& registry_;
    const std::shared_ptr<void> panel_;
};

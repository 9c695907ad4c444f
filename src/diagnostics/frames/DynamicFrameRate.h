// On slow machines, a steady half or third of the frame rate looks better than an uneven higher
// one. One class measures how many frames the machine manages, the other sets the frame rate.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

class EnergySavingManagement;
class FPSManagementSettingsGetter;
struct FPSManagementSettings;
struct IApplicationLifeCycleEvents;

struct FrameRateManagementModel {
    int TargetFrameRateDivisor = 1;  // divides the display's frame rate, or 60 if that is lower
};

struct IFPSCalculator {
    virtual ~IFPSCalculator() = default;
    virtual float GetCurrentFPS() const = 0;
};

// Uses real time, whatever the speed of the game's time.
struct UnscaledDeltaTimeFPSCalculator : IFPSCalculator {
    float GetCurrentFPS() const override;
};

class DynamicFrameRateAssessor {
public:
    DynamicFrameRateAssessor(FrameRateManagementModel& model,
                             const FPSManagementSettingsGetter& settings,
                             const EnergySavingManagement& energySaving,
                             const IFPSCalculator& fpsCalculator,
                             IApplicationLifeCycleEvents& lifeCycleEvents);

    static inline bool DebugMode = false;

private:
    struct Counted {
        int framesBelow = 0, framesAbove = 0;
    };

    Routine Run();
    Routine Assess(FPSManagementSettings settings);
    void UpdateDivisor(const FPSManagementSettings& settings, float target, Counted counted);

    FrameRateManagementModel& model_;
    const FPSManagementSettingsGetter& settings_;
    const EnergySavingManagement& energySaving_;
    const IFPSCalculator& fpsCalculator_;
    Connection bootCompleted_;
    Fiber fiber_;
};

class DynamicFrameRateUpdater {
public:
    DynamicFrameRateUpdater(FrameRateManagementModel& model,
                            const FPSManagementSettingsGetter& settings,
                            EnergySavingManagement& energySaving);

    static inline bool GlobalEnable = true;  // if false, 60 frames a second, all of them drawn
    static inline bool DebugMode = false;

private:
    Routine Run();
    void Update();
    int FindTarget(int largestDivisor) const;

    FrameRateManagementModel& model_;
    const FPSManagementSettingsGetter& settings_;
    EnergySavingManagement& energySaving_;
    Fiber fiber_;
};

#include "DynamicFrameRate.h"

#include "EnergySavingManagement.h"
#include "FPSManagementSettingsGetter.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/draw/graphics_facts.h"
#include "engine/host/facts.h"
#include "engine/host/frame_rate.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr LogCategory dynamicFPS{"DynamicFPS"};

constexpr int usualFrameRate = 60;
constexpr float fpsDifferenceToRaiseFPS = 1, fpsDifferenceToLowerFPS = 2;
constexpr float downgradeThreshold = 0.7f, upgradeThreshold = 0.6f;  // share of the assessed frames
constexpr float ignoreFramesBelowFPS = 3;                            // something was being loaded
constexpr float secondsBetweenSettingsChecks = 500;                  // while the feature is off
// Multiplies EnergySavingRenderFrameInterval if the processor does the drawing.
constexpr int softwareRenderingFactor = 3;
}  // namespace

float UnscaledDeltaTimeFPSCalculator::GetCurrentFPS() const { return 1 / frameClock.unscaledStep; }

// ---------------------------------------------------------------- measuring
DynamicFrameRateAssessor::DynamicFrameRateAssessor(FrameRateManagementModel& model,
                                                   const FPSManagementSettingsGetter& settings,
                                                   const EnergySavingManagement& energySaving,
                                                   const IFPSCalculator& fpsCalculator,
                                                   IApplicationLifeCycleEvents& lifeCycleEvents)
    : model_(model),
      settings_(settings),
      energySaving_(energySaving),
      fpsCalculator_(fpsCalculator),
      bootCompleted_(lifeCycleEvents.BootCompleted.Connect([this] { fiber_.Start(Run()); })) {}

Routine DynamicFrameRateAssessor::Run() {
    while (true) {
        const FPSManagementSettings settings = settings_.Settings();
        while (energySaving_.InEnergySavingMode()) co_yield NextStep;
        if (settings.EnableDynamicFrameRateAdjustment) {
            co_yield Assess(settings);
        } else {
            model_.TargetFrameRateDivisor = 1;
            co_yield Fiber::Wait(secondsBetweenSettingsChecks);
        }
    }
}

Routine DynamicFrameRateAssessor::Assess(FPSManagementSettings settings) {
    const auto target = float(frameRate.target);
    Counted counted;
    for (int frames = 0; frames < settings.DynamicFrameRateAssessmentDurationFrames;) {
        if (frameRate.drawEvery > 1 || energySaving_.InEnergySavingMode()) {
            co_yield FiberHelper::WaitForFrames(3);
            continue;
        }
        const float fps = fpsCalculator_.GetCurrentFPS();
        if (fps >= ignoreFramesBelowFPS) {
            if (fps < target - fpsDifferenceToLowerFPS)
                ++counted.framesBelow;
            else if (fps > target - fpsDifferenceToRaiseFPS)
                ++counted.framesAbove;
            ++frames;
        }
        co_yield NextStep;
    }
    UpdateDivisor(settings, target, counted);
}

void DynamicFrameRateAssessor::UpdateDivisor(const FPSManagementSettings& settings, float target,
                                             Counted counted) {
    const auto frames = float(settings.DynamicFrameRateAssessmentDurationFrames);
    const float tooMany = downgradeThreshold * frames, enough = upgradeThreshold * frames;
    int& divisor = model_.TargetFrameRateDivisor;
    if (tooMany < float(counted.framesBelow)) {
        divisor = std::min(divisor + 1, settings.DynamicTargetFrameRateMaxDivisor);
        if (DebugMode)
            Log::Info(dynamicFPS,
                      "DynamicFrameRateAssessor - PoorPerformanceDetected  Target:{0} "
                      "ThesholdFrames:{1} FramesBelow:{2} NewTarget:{3}   ",
                      target, tooMany, counted.framesBelow, divisor);
    } else if (divisor >= 2 && enough <= float(counted.framesAbove)) {
        divisor = std::min(divisor - 1, settings.DynamicTargetFrameRateMaxDivisor);
        if (DebugMode)
            Log::Info(dynamicFPS,
                      "DynamicFrameRateAssessor - UpgradePerformanceDetected  Target:{0} "
                      "ThesholdFrames:{1} FramesExceed:{2} NewTarget:{3}   ",
                      target, enough, counted.framesAbove, divisor);
    }
}

// ---------------------------------------------------------------- setting
DynamicFrameRateUpdater::DynamicFrameRateUpdater(FrameRateManagementModel& model,
                                                 const FPSManagementSettingsGetter& settings,
                                                 EnergySavingManagement& energySaving)
    : model_(model), settings_(settings), energySaving_(energySaving) {
    fiber_.Start(Run());
}

Routine DynamicFrameRateUpdater::Run() {
    while (true) {
        if (GlobalEnable)
            Update();
        else
            frameRate = {usualFrameRate, 1};
        co_yield NextStep;
    }
}

void DynamicFrameRateUpdater::Update() {
    const FPSManagementSettings settings = settings_.Settings();
    int& divisor = model_.TargetFrameRateDivisor;
    if (divisor < 0) divisor = settings.DynamicTargetFrameRateDefaultDivisor;
    const int target = FindTarget(settings.DynamicTargetFrameRateMaxDivisor);
    const bool saves = energySaving_.InEnergySavingMode();
    if (DebugMode && target != frameRate.target)
        Log::Info(dynamicFPS, "Dynamic FPS Changed - ModeFPS:{0}", divisor);
    if (DebugMode && saves && frameRate.drawEvery == 1)
        Log::Info(dynamicFPS,
                  "Dynamic FPS - Energy Saving Mode Enabled  ModeFPS:{0}  AppliedFPS:{1}", divisor,
                  target);
    const int fewer = graphicsFacts.usesSoftwareRendering ? softwareRenderingFactor : 1;
    frameRate = {target, saves ? settings.EnergySavingRenderFrameInterval * fewer : 1,
                 energySaving_.NeedsAllFrames(), energySaving_.IsPlayerAway()};
}

int DynamicFrameRateUpdater::FindTarget(int largestDivisor) const {
    const int display = hostFacts.refreshRate > 0 ? hostFacts.refreshRate : usualFrameRate;
    const int divisor = std::max(std::min(model_.TargetFrameRateDivisor, largestDivisor), 1);
    return int(std::lrintf(float(std::min(display, usualFrameRate)) / float(divisor)));
}

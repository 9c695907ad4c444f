#include "FrameRateManagementSystem.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/host/frame_rate.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

DynamicFrameRateConsoleCommands::DynamicFrameRateConsoleCommands(
    Commands& commands, const FrameRateManagementModel& model,
    const DynamicFPSContextProviderRegistry& registry, const IDeviceTier& deviceTier)
    : model_(model), registry_(registry), panel_(Panels::Add("Machine", [this, &deviceTier] {
          Panels::Text(Format("tier {0}", NameOfChoice(deviceTier.CurrentTier())));
          Panels::Text(Report());
      })) {
    commands.Add("FrameRate.Print",
                 "Shows the frame rate, how often frames are drawn, and what needs all of them",
                 [this] { PrintLine(Report()); });
    commands.Add("DynamicFPS.Enable", "Turns the automatic frame rate on or off", {{"enable"}},
                 [](bool enable) { DynamicFrameRateUpdater::GlobalEnable = enable; });
    commands.Add("DynamicFPS.DebugMode", "Turns logging of frame rate changes on or off",
                 {{"enable"}}, [](bool enable) {
                     DynamicFrameRateUpdater::DebugMode = enable;
                     DynamicFrameRateAssessor::DebugMode = enable;
                 });
}

std::string DynamicFrameRateConsoleCommands::Report() const {
    std::string asked;
    for (const IDynamicFPSContextProvider* const provider : registry_.IterateProviders())
        if (provider->RequireHighFPS()) asked += std::string(" ") + provider->Name();
    return Format("target {0}\ndivisor {1}\nevery {2}\nasked{3}", frameRate.target,
                  model_.TargetFrameRateDivisor, frameRate.drawEvery,
                  asked.empty() ? " none" : asked);
}

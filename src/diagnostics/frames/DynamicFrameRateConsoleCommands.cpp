#include "FrameRateManagementSystem.h"
#include "engine/host/frame_rate.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

DynamicFrameRateConsoleCommands::DynamicFrameRateConsoleCommands(
    Commands& commands, FrameRateManagementModel& model,
    DynamicFPSContextProviderRegistry& registry) {
    commands.Add("FrameRate.Print", "How many frames come, how many are drawn, and who needs all",
                 [&] {
                     std::string asked;
                     for (const IDynamicFPSContextProvider* one : registry.IterateProviders())
                         if (one->RequireHighFPS()) asked += std::string(" ") + one->Name();
                     PrintLine(Format("target {0}", frameRate.target));
                     PrintLine(Format("divisor {0}", model.TargetFrameRateDivisor));
                     PrintLine(Format("every {0}", frameRate.drawEvery));
                     PrintLine(Format("asked{0}", asked.empty() ? " none" : asked));
                 });
    commands.Add("DynamicFPS.Enable", "Lets the frame rate follow what the machine can do",
                 {{"enable"}}, [](bool enable) { DynamicFrameRateUpdater::GlobalEnable = enable; });
    commands.Add("DynamicFPS.DebugMode", "Logs each change of the frame rate", {{"enable"}},
                 [](bool enable) {
                     DynamicFrameRateUpdater::DebugMode = enable;
                     DynamicFrameRateAssessor::DebugMode = enable;
                 });
}

#include "CrashCommands.h"

#include "IVigilo.h"
#include "Moments.h"
#include "NativeBridge.h"
#include "diagnostics/log/KorvaneLogger.h"
#include "foundation/console/commands.h"

#include <stdexcept>

CrashCommands::CrashCommands(Commands& commands, const IVigilo& vigilo) {
    const auto add = [&](const char* name, const char* description, auto call) {
        commands.Add(std::string("CrashReporting.") + name, description, call);
    };
    add("[Native_Crash]ForceCrashNullPointer", "Forces a crash by causing a null pointer",
        [] { NativeBridge::ForceCrashNullPointer(); });
    add("[Native_Crash]ForceCrashThrowException", "Forces a crash by throwing an exception",
        [] { NativeBridge::ForceCrashThrowException(); });
    add("[Native_Crash]ForceCrashRaiseException", "Forces a crash by raising an exception",
        [] { NativeBridge::ForceCrashRaiseException(); });
    add("[Native_Crash]ForceCrashNative", "Forces a crash by calling a native method",
        [] { NativeBridge::ForceCrashNative(); });
    add("[Vellum_Script_Crash]ForceCrashScriptNullReference", "Forces a vellum script crash",
        [] { throw std::logic_error("Forced null reference"); });
    add("GetPreferencesAsJson", "Gets preferences as json", [] {
        KorvaneLogger::Log::Info("CrashReporting", NativeBridge::GetPreferencesAsJson);
        PrintLine(NativeBridge::GetPreferencesAsJson());
    });
    add("Moments", "Lists the latest features, pop-ups and samples, with milliseconds",
        [&moments = vigilo.LatestMoments()] {
            for (const Moment& moment : moments.Latest())
                PrintLine(Format("{0} {1}", moment.name, moment.milliseconds));
        });
}

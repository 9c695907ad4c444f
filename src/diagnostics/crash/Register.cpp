#include "ClientErrorForwarder.h"
#include "CrashCommands.h"
#include "CrashReporting.h"
#include "VigiloCrashService.h"
#include "VigiloSystem.h"
#include "boot/di/Container.h"

void RegisterCrashReporting(Container& c) {
    constexpr auto name = "VigiloSystemBuilder";
    c.Add<VigiloSystem, CrashReporting, ISystemInfo, IApplicationLifeCycleEvents,
          VigiloInitializationData, IInstallId>(name);
    c.Gives(name, &VigiloSystem::crashReporter);
    c.Gives(name, &VigiloSystem::crashAttachmentDataProviderRegistry);
    c.Gives(name, &VigiloSystem::vigilo);

    c.AddClass<VigiloCrashService, ICrashReporter>("CrashesClientSystemComposer")
        .As<ICrashService>();
    c.AddClass<ClientErrorForwarder, IVigilo, IAnalytics>(
        "ClientErrorEventForVigiloSystemComposer");
    c.AddClass<CrashCommands, Commands>("CrashCommands");
}

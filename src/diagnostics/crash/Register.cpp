#include "ClientErrorForwarder.h"
#include "CrashCommands.h"
#include "CrashReporting.h"
#include "VigiloCrashService.h"
#include "VigiloPerformanceLogger.h"
#include "VigiloSystem.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterCrashReporting(Container& c) {
    constexpr auto name = "VigiloSystemBuilder";
    c.Add<VigiloSystem, CrashReporting, ISystemInfo, IApplicationLifeCycleEvents,
          VigiloInitializationData, IInstallId, IPlayerConsentsPresenter>(name);
    c.Provides(name, &VigiloSystem::crashReporter);
    c.Provides(name, &VigiloSystem::crashAttachmentDataProviderRegistry);
    c.Provides(name, &VigiloSystem::vigilo);

    c.AddClass<VigiloCrashService, ICrashReporter>("CrashesClientSystemComposer")
        .As<ICrashService>();
    c.AddClass<ClientErrorForwarder, IVigilo, IAnalytics>(
        "ClientErrorEventForVigiloSystemComposer");
    c.AddClass<CrashCommands, Commands, IVigilo>("CrashCommands");

    using Config = VigiloPerformanceLoggingConfig;
    AddSection<Config>(c, "VigiloPerformanceLoggingConfig");
    c.AddClass<VigiloPerformanceLogger, IVigilo, ILiveProfiler, IPlacementEvents,
               IFeatureActivatorEvents, IConfigGetter<Config>>("VigiloPerformanceLoggingSystem");
}

#include "ApplicationLifeCycle.h"
#include "GameSessionManager.h"
#include "LifecycleBroadcasting.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterLifecycle(Container& c) {
    constexpr auto name = "ApplicationLifeCycleSystemBuilder";
    c.Add<ApplicationLifeCycleSystem, IActivityEvents>(name);
    c.Provides(name, &ApplicationLifeCycleSystem::applicationLifeCycleEvents)
        .As<IApplicationLifeCycleEvents>();

    AddSection<GameSessionConfig>(c, "GameSessionConfig");
    c.AddClass<GameSessionManager, IConfigGetter<GameSessionConfig>, ISystemInfo, IActivityEvents>(
         "GameSessionManagerProviderSystemBuilder")
        .As<IGameSessionManager>();
}

void RegisterLifecycleClasses() { RegisterComponent<LifecycleBroadcaster>("LifecycleBroadcaster"); }

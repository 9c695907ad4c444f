/*
 * Registers the classes for configuration and synchronisation with the container, which gets the
 * interfaces that each one needs and offers. Separate functions add the analytics event and a
 * check for the shipped configuration files. That check reads the values with the same section
 * descriptions that the repository uses at run time.
 */
#include "CloudSynchronizationController.h"
#include "CloudSynchronizer.h"
#include "ConfigurationCommands.h"
#include "ConfigurationSynchronizer.h"
#include "ConfigurationSystem.h"
#include "SynchronizationCommands.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"
#include "foundation/records/json_text.h"

#include <algorithm>

void RegisterConfiguration(Container& c) {
    constexpr auto name = "ConfigurationSystemBuilder";
    // The types after the class follow the order of its constructor's parameters.
    c.Add<ConfigurationSystem, ISystemInfo, IApplicationLifeCycleEvents, ICrashReporter>(name);
    // The shared name ties these members to the object registered above. They are provided one by
    // one because the system holds the repository as a member and inherits the update interface
    // privately.
    c.Provides(name, &ConfigurationSystem::repository)
        .As<IConfigurationRepository, IConfigurationRepositoryGetter>();
    c.Provides(name, &ConfigurationSystem::updateController);
    c.AddClass<ConfigurationCommands, Commands, IConfigurationUpdateController>(
        "ConfigurationCommands");
}

void RegisterSynchronization(Container& c) {
    // The interfaces must lead to the same object, because Deliver passes on what Synchronize has
    // fetched and kept there.
    c.AddClass<CloudSynchronizer, IAuthenticationProviderRepository, IInternetConnectionStatus,
               IAnalytics>("CloudSynchronizableSystemBuilder")
        .As<ICloudSynchronizer, ISynchronizationEvents, ICloudSynchronizableDataDistributor>();
    c.AddClass<CloudSynchronizationController, ICloudSynchronizer, IFullScreenManager,
               IApplicationLifeCycleEvents, ICloudSynchronizableDataDistributor,
               IManualAssetBundlesHandler, ITaskEvents, ILevelSessionEvents, IBackgroundTaskRunner>(
        "CloudSynchronizationController");
    // Needs no interface of its own: its constructor registers it with the synchronizer, which
    // calls it from then on.
    c.AddClass<ConfigurationSynchronizer, ICloudSynchronizer, IRequestFactory,
               ITargetingParametersHandler, IConfigurationRepository,
               IConfigurationUpdateController>("CloudConfigurationSystemBuilder");
    c.AddClass<SynchronizationCommands, Commands, ICloudSynchronizer,
               ICloudSynchronizableDataDistributor, IInternetConnectionStatus, ICloudResponseEvents,
               ISynchronizationEvents, IUserSettingsQuestions>("SynchronizationCommands");
}

void RegisterSynchronizationEvents() { AddSynchronizationEvents(EventClasses::All()); }

// Returns the first error in the shipped document, or an empty string.
static std::string FindDocumentError(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return document.error();
    std::vector<std::string> problems;
    document->Top().Each([&](const std::string& name, JsonText::Entry values) {
        // The version is a plain value beside the sections, read by ConfigurationRepository::Set.
        if (name == "Version") return;
        const auto section =
            std::ranges::find(ConfigurationSections::All(), name, &ConfigurationSection::name);
        // The repository only looks up sections it knows, so a misspelt name would go unnoticed at
        // run time. Known sections are read into a temporary object, just to collect the problems.
        if (section == ConfigurationSections::All().end())
            problems.push_back("there is no section \"" + name + "\"");
        else
            values.Read(*section->members, section->make().get(), problems);
    });
    return problems.empty() ? "" : problems.front();
}

void RegisterConfigurationClasses() { AddTextFiles("Configuration/", FindDocumentError); }

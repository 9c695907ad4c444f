/*
 * Wires the level databases into the container and registers the data classes they load. In each
 * call that adds a class, the types after the first are what its constructor takes, and As names
 * the types under which others can ask for it.
 */
#include "LevelAssetDatabaseWithSources.h"
#include "LevelAssetDatabasesSync.h"
#include "LevelDatabaseBundles.h"
#include "LevelDatabaseGetter.h"
#include "LevelLoop.h"
#include "boot/configuration/ConfigurationSections.h"
#include "cloud/content/IManualAssetBundlesHandler.h"
#include "engine/node/content_check.h"

void RegisterLevelDatabases(Container& c) {
    c.AddClass<LevelAssetDatabasesSync, IFullScreenManager, ILevelSessionEvents>(
         "LevelAssetDatabasesClientSystem")
        .As<ILevelAssetDatabasesSync>();
    constexpr auto databases = "LevelAssetDatabasesSystem";
    c.Add<LevelAssetDatabasesSystem, ILevelAssetDatabasesSync, IManualAssetBundlesHandler>(
        databases);
    // These three are members of one system object. The loader and the getter hold references to
    // its other members, so they can't be used without it.
    c.Provides(databases, &LevelAssetDatabasesSystem::databaseInfos)
        .As<AvailableLevelAssetDatabaseInfo>();
    c.Provides(databases, &LevelAssetDatabasesSystem::bundleLoader)
        .As<ILevelAssetDatabaseBundleLoader>();
    c.Provides(databases, &LevelAssetDatabasesSystem::databaseGetter)
        .As<ILevelAssetDatabaseGetter>();

    AddSection<LevelTracksConfig>(c, "LevelTracks");
    c.AddClass<LevelTracks, IConfigGetter<LevelTracksConfig>>("LevelTracks (active)")
        .As<ILevelTracks>();
    c.AddClass<LumoraMainLevelDatabaseGetter, ILevelAssetDatabaseGetter, ILevelTracks>(
         "LumoraMainLevelDatabaseGetter")
        .As<ILumoraMainLevelDatabaseGetter>();
    c.AddClass<LevelAssetDatabaseLoopingIndexGetter>("LevelAssetDatabaseLoopingIndexGetter")
        .As<LevelAssetDatabaseLoopingIndexGetter>();
    c.AddClass<LevelWithoutTutorialMap, ILumoraMainLevelDatabaseGetter,
               LevelAssetDatabaseLoopingIndexGetter>("LevelWithoutTutorialMap")
        .As<LevelWithoutTutorialMap>();
    // Both interfaces must lead to the same object: Get only finds what was added through
    // Register.
    c.AddClass<LevelDatabaseGetter>("LevelDatabaseGetter")
        .As<ILevelDatabaseGetter, ILevelDatabaseRegistry>();
}

void RegisterLevelDatabaseClasses() {
    RegisterData<LevelAssetDatabaseWithSources>("LevelDatabases/");
    // LoopStartIndex looks the config up by this same constant, so the two paths can't drift
    // apart.
    RegisterData<LevelAssetDatabaseLoopingIndexConfig>(LevelAssetDatabaseLoopingIndexConfig::path);
}

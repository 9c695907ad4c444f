#include "EditorLevelDatabaseGetter.h"
#include "LevelDatabaseGetter.h"
#include "boot/di/Container.h"
#include "engine/node/content_check.h"

void RegisterLevelDatabases(Container& c) {
    c.AddClass<EditorLevelDatabaseGetter>("LevelDatabases").As<ILevelAssetDatabaseGetter>();
    c.AddClass<LevelDatabaseGetter>("LevelDatabaseGetter")
        .As<ILevelDatabaseGetter, ILevelDatabaseRegistry>();
}

void RegisterLevelDatabaseClasses() {
    RegisterData<LevelAssetDatabaseWithSources>("LevelDatabases/");
}

#include "EditorLevelDatabaseGetter.h"
#include "boot/di/Container.h"
#include "engine/node/content_check.h"

void RegisterLevelDatabases(Container& c) {
    c.AddClass<EditorLevelDatabaseGetter>("LevelDatabases").As<ILevelAssetDatabaseGetter>();
}

void RegisterLevelDatabaseClasses() {
    RegisterData<LevelAssetDatabaseWithSources>("LevelDatabases/");
}

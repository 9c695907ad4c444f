#include "FabricTypeDatabase.h"
#include "IFabricDatabase.h"
#include "engine/node/content_check.h"

void RegisterFabricClasses() {
    RegisterData<FabricDatabase>(FabricDatabase::path);
    RegisterData<FabricTypeDatabase>(FabricTypeDatabase::path);
}

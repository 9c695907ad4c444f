#include "StashVisualsDatabase.h"
#include "engine/node/content_check.h"

void RegisterStashData() { RegisterData<StashVisualsDatabase>(StashVisualsDatabase::path); }

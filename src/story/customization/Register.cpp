#include "RarityIcon.h"
#include "engine/node/component_classes.h"

void RegisterRarityClasses() { RegisterComponent<RarityIcon>("RarityIcon"); }

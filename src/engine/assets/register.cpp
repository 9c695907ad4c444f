#include "register.h"

#include "engine/node/component_classes.h"
#include "instantiator.h"

void RegisterInstantiators() {
    RegisterComponent<Instantiator>("Instantiator");
    RegisterComponent<InstantiatorTraits>("InstantiatorTraits");
    RegisterComponent<EmbeddedPrefabs>("EmbeddedPrefabs");
}

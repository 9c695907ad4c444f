/*
 * Registers NoCharacters with the container as the implementation of
 * ICharacterPlacementController.
 */
#include "NoCharacters.h"
#include "boot/di/Container.h"

void RegisterCharacters(Container& c) {
    c.AddClass<NoCharacters>("NoCharacters").As<ICharacterPlacementController>();
}

/*
 * Registers the wardrobe sample: its handler, with the three services in the order of the
 * constructor's parameters, and its component class by name.
 */
#include "WardrobeSample.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

void RegisterWardrobeSample(Container& c) {
    c.AddClass<WardrobeSampleHandler, ICharacterPlacementController, ICustomizablesRegistry,
               ICustomizationModel>("WardrobeSampleHandler");
}

void RegisterWardrobeSampleClasses() { RegisterComponent<WardrobeSample>("WardrobeSample"); }

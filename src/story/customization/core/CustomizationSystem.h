/*
 * Keeps the stored choices and both registries in one object, so that they are created and
 * destroyed together.
 */
#pragma once
#include "CustomizablesRegistry.h"
#include "CustomizationModel.h"

struct LumoraCustomizationSystem {
    explicit LumoraCustomizationSystem(IUserSettings& userSettings)
        : customizationModel(userSettings) {}

    CustomizablesRegistry customizablesRegistry;
    CustomizableVisualizerRegistry customizableVisualizerRegistry;
    CustomizationModel customizationModel;

private:
    /* Must stay below the registry that it's constructed from, because members are initialised in
       the order of their declaration. */
    CustomizableVisualizerHandler handler_{customizableVisualizerRegistry};
};

/*
 * Registers the section of the settings that holds the choices, and a builder that makes the
 * customization system from the user settings. Three members of that system are then offered under
 * their interfaces.
 */
#include "CustomizationSystem.h"
#include "ICustomizableInfoGetter.h"
#include "persistence/settings/SettingsSections.h"

void RegisterCustomizationModel(Container& c) {
    AddSettings<CustomizationPersistableState>(c, "props", Table::Private);
    constexpr auto name = "LumoraCustomizationSystemBuilder";
    c.Add<LumoraCustomizationSystem, IUserSettings>(name);
    // The name ties each member to the builder above, so all of these calls must use the same one.
    c.Gives(name, &LumoraCustomizationSystem::customizationModel).As<ICustomizationModel>();
    c.Gives(name, &LumoraCustomizationSystem::customizablesRegistry).As<ICustomizablesRegistry>();
    c.Gives(name, &LumoraCustomizationSystem::customizableVisualizerRegistry)
        .As<ICustomizableVisualizerRegistry>();
    c.AddClass<NoCustomizableInfos>("NoCustomizableInfos").As<ICustomizableInfoGetter>();
}

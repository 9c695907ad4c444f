/*
 * Registers the handler that controls the cheat widget, and names the two widget classes.
 */
#include "CheatSettingsWidget.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCheatPanel(Container& c) {
    // The types are in the order of the handler's constructor parameters, so a change there needs
    // one here.
    c.AddClass<CheatSettingsWidgetLifecycleHandler, IUserSettings, IMainProgressionModelWriter,
               IEndOfContentLevelsPersistenceWriter, IInventoryService, IEpisodeProgressionModel,
               ITaskTreeFactory, TutorialDatabase, ITutorialPersistence>(
        "CheatSettingsWidgetLifecycleHandler");
}

void RegisterCheatPanelClasses() {
    RegisterComponent<CheatToggleWidget>("CheatToggleWidget");
    RegisterComponent<CheatSettingsWidget>("CheatSettingsWidget");
}

/*
 * Registers the saved section, the handler, the settings provider and the model, naming for the
 * last two the services they are built from.
 */
#include "MasterMindModel.h"
#include "persistence/settings/SettingsSections.h"

void RegisterMasterMind(Container& c) {
    AddSettings<MasterMindPersistableState>(c, "materMind", Table::Private);
    c.AddClass<MasterMindFeatureHandler>("MasterMindFeatureHandler");
    c.AddClass<MasterMindSetupProvider, IFeatureManager, MasterMindFeatureHandler>(
        "MasterMindSetupProvider");
    c.AddClass<MasterMindModel, MasterMindSetupProvider, IUserSettings>("MasterMindSystem");
}

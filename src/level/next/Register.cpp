#include "MainLevels.h"
#include "MainProgressionModel.h"
#include "persistence/settings/SettingsSections.h"

void RegisterNextLevel(Container& c) {
    using State = MainProgressionModel::PersistableState;
    constexpr auto key = "userProgression";
    AddSettings<State>(c, key, Table::Private).Publishes<MainProgressionModel::PublicData>(key);
    c.AddClass<MainProgressionModel, IUserSettings, IUserSettingsGetter<State>>(
         "MainProgressionModel")
        .As<IMainProgressionModel, IMainProgressionModelWriter>();
    c.AddClass<MainLevels, IMainProgressionModel, ILevelAssetDatabaseGetter>("MainLevels")
        .As<IMainLevels>();
}

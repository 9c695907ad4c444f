#include "BasicEventDecorators.h"
#include "MainLevels.h"
#include "MainProgressionModel.h"
#include "persistence/settings/SettingsSections.h"

void RegisterLevelSession(Container& c) {
    using State = MainProgressionModel::PersistableState;
    constexpr auto key = "userProgression";
    AddSettings<State>(c, key, Table::Private).Publishes<MainProgressionModel::PublicData>(key);
    c.AddClass<MainProgressionModel, IUserSettings, IUserSettingsGetter<State>>(
         "MainProgressionModel")
        .As<IMainProgressionModel, IMainProgressionModelWriter>();
    c.AddClass<MainLevels, IMainProgressionModel, ILevelAssetDatabaseGetter>("MainLevels")
        .As<IMainLevels>();

    c.AddClass<BasicEventDecorator, IAnalytics, IFlowStack, IConfigurationRepository,
               IAnalyticsContextProvider>("PuzzleCoreCommonAnalyticsSystemBuilder");
    c.AddClass<MainLevelsEventDecorator, IAnalytics, IMainProgressionModelWriter>(
        "MainLevelsEventDecorator");
}

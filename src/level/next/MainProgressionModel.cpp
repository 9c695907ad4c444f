#include "MainProgressionModel.h"

#include "MainLevels.h"
#include "persistence/settings/SettingsSections.h"

#include <algorithm>

void MainProgressionModel::PublicData::Members(MemberList& m) {
    m("progress", progress, Between(0, 1'000'000));  // more levels than there will ever be
}

void MainProgressionModel::PersistableState::MergeFromOther(const PersistableState& newest,
                                                            const PersistableState*) {
    progress = std::max(progress, newest.progress);
}

void MainProgressionModel::SetProgress(int progress) {
    ProgressWillChangeTo.Raise(progress);
    state_.Get()->progress = progress;
    userSettings_.SaveLocalSettings();
    ProgressChanged.Raise();
}

void RegisterMainProgression(Container& c) {
    using State = MainProgressionModel::PersistableState;
    constexpr auto key = "userProgression";
    AddSettings<State>(c, key, Table::Private).Publishes<MainProgressionModel::PublicData>(key);
    c.AddClass<MainProgressionModel, IUserSettings, IUserSettingsGetter<State>>(
         "MainProgressionModel")
        .As<IMainProgressionModel, IMainProgressionModelWriter>();
    c.AddClass<MainLevels, IMainProgressionModel, ILevelAssetDatabaseGetter>("MainLevels")
        .As<IMainLevels>();
}

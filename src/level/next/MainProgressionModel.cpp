#include "MainProgressionModel.h"

#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <utility>

// More levels than there will ever be. The progress stops here, because a larger number would be
// rejected when it's read again.
static constexpr int mostProgress = 1'000'000;

void MainProgressionModel::PublicData::Members(MemberList& m) {
    m("progress", progress, Between(0, mostProgress, "Main Story Level Progression"));
}

void MainProgressionModel::PersistableState::MergeFromOther(const PersistableState& newest,
                                                            const PersistableState*) {
    progress = std::max(progress, newest.progress);
}

MainProgressionModel::MainProgressionModel(IUserSettings& userSettings,
                                           IUserSettingsGetter<PersistableState>& state)
    : userSettings_(userSettings),
      state_(state),
      known_(state.Get()->progress),
      synced_(userSettings.SettingsSynced.Connect([this] { RaiseMergedChanges(); })) {}

// Raises the event for levels that were won on another device.
void MainProgressionModel::RaiseMergedChanges() {
    if (std::exchange(known_, GetProgress()) != GetProgress()) ProgressChanged.Raise();
}

void MainProgressionModel::SetProgress(int progress) {
    progress = std::clamp(progress, 0, mostProgress);
    ProgressWillChangeTo.Raise(progress);
    state_.Get()->progress = known_ = progress;
    userSettings_.SaveLocalSettings();
    ProgressChanged.Raise();
}

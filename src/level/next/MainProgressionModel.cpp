#include "MainProgressionModel.h"

#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <utility>

// More levels than there will ever be. The progress stops here, because a larger number would be
// rejected when it's read again.
static constexpr int maxProgress = 1'000'000;

void MainProgressionModel::PublicData::Members(MemberList& m) {
    m("progress", progress, Between(0, maxProgress, "Main Story Level Progression"));
}

void MainProgressionModel::PersistableState::MergeFromOther(const PersistableState& newest,
                                                            const PersistableState*) {
    progress = std::max(progress, newest.progress);
}

MainProgressionModel::MainProgressionModel(IUserSettings& userSettings,
                                           IUserSettingsGetter<PersistableState>& state)
    : userSettings_(userSettings),
      state_(state),
      reportedProgress_(state.Get()->progress),
      synced_(userSettings.SettingsSynced.Connect([this] { RaiseMergedChanges(); })) {}

// Raises the event for levels that were won on another device.
void MainProgressionModel::RaiseMergedChanges() {
    if (std::exchange(reportedProgress_, GetProgress()) != GetProgress()) ProgressChanged.Raise();
}

void MainProgressionModel::SetProgress(int progress) {
    progress = std::clamp(progress, 0, maxProgress);
    ProgressWillChangeTo.Raise(progress);
    state_.Get()->progress = reportedProgress_ = progress;
    userSettings_.SaveLocalSettings();
    ProgressChanged.Raise();
}

#include "MainProgressionModel.h"

#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

void MainProgressionModel::PublicData::Members(MemberList& m) {
    // More levels than there will ever be.
    m("progress", progress, Between(0, 1'000'000, "Main Story Level Progression"));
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

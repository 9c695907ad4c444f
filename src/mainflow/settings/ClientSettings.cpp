#include "ClientSettings.h"

#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"

void PersistableGameboardClientSettings::Members(MemberList& m) { m("ht", HintsEnabled); }
void PersistableHapticFeedbackSettings::Members(MemberList& m) { m("ie", IsEnabled); }

// Saves at once, because players may quit right after pressing a switch.
static void SaveNow(IUserSettings& userSettings) {
    userSettings.SaveLocalSettings();
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

bool GameBoardClientSettings::HintsEnabled() const {
    return userSettings_.GetSettings<PersistableGameboardClientSettings>()->HintsEnabled;
}

void GameBoardClientSettings::SetHintsEnabled(bool enabled) {
    userSettings_.GetSettings<PersistableGameboardClientSettings>()->HintsEnabled = enabled;
    SaveNow(userSettings_);
}

HapticFeedbackSettings::HapticFeedbackSettings(IUserSettings& userSettings)
    : userSettings_(userSettings),
      isEnabled_(userSettings.GetSettings<PersistableHapticFeedbackSettings>()->IsEnabled) {}

void HapticFeedbackSettings::Set(bool enabled) {
    isEnabled_ = enabled;
    userSettings_.GetSettings<PersistableHapticFeedbackSettings>()->IsEnabled = enabled;
    SaveNow(userSettings_);
}

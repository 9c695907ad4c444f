/*
 * The providers pass reads and writes on to a settings object and keep no copy of the state.
 * SetActive stores the value first and raises IsActiveChanged last, because a toggle button
 * answers that event by calling IsActive.
 */
#include "ToggleDataProviders.h"

#include "board/play/IGameboardAccess.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "liveops/outreach/IHapticFeedbackSettings.h"
#include "story/media/IAudioSettings.h"

bool MusicToggleDataProvider::IsActive() const { return settings_.IsAllowedToPlayMusic(); }
void MusicToggleDataProvider::SetActive(bool active) {
    settings_.SetAllowedToPlayMusic(active);
    IsActiveChanged.Raise();
}

bool SoundToggleDataProvider::IsActive() const { return settings_.IsAllowedToPlaySoundEffects(); }
void SoundToggleDataProvider::SetActive(bool active) {
    settings_.SetAllowedToPlaySoundEffects(active);
    IsActiveChanged.Raise();
}

bool HapticToggleDataProvider::IsActive() const { return settings_.IsEnabled(); }
void HapticToggleDataProvider::SetActive(bool active) {
    if (active) {
        settings_.Enable();
        hapticFeedback_.StartHapticFeedback(HapticFeedbackType::Medium);
    } else {
        settings_.Disable();
    }
    IsActiveChanged.Raise();
}

bool HintToggleDataProvider::IsActive() const { return settings_.HintsEnabled(); }
void HintToggleDataProvider::SetActive(bool active) {
    // Setting the value it already has writes nothing and raises no event, while the other
    // providers here raise it on each call.
    if (active == IsActive()) return;
    settings_.SetHintsEnabled(active);
    IsActiveChanged.Raise();
}

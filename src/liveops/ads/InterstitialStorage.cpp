/*
 * Keeps the time and the counts of completed full-screen ads in memory and saves them after each
 * ad.
 */
#include "InterstitialStorage.h"

#include "StoredAdTime.h"

void InterstitialStorage::Initialize() {
    if (!storage_.Exists()) storage_.Save({});
    data_ = storage_.Load();
    // A last ad in the future, as after the clock was set back, would keep the cooldown from
    // ending until that time.
    if (const DateTime now = DateTime::UtcNow(); data_.lastInterstitialShown > now) {
        // Must compare with the old date, before it's replaced by now, or a count from another day
        // would be kept as today's.
        ResetCountOnNewDay();
        data_.lastInterstitialShown = now;
        storage_.Save(data_);
    }
    ResetCountOnNewDay();
}

void InterstitialStorage::ResetCountOnNewDay() {
    if (!StoredAdTime::IsSameDay(data_.lastInterstitialShown, DateTime::UtcNow()))
        data_.interstitialsShownToday = 0;
}

void InterstitialStorage::RegisterInterstitialShown() {
    // Needed here too, since the day can change after Initialize.
    ResetCountOnNewDay();
    data_.lastInterstitialShown = DateTime::UtcNow();
    ++data_.totalInterstitialsShown;
    ++data_.interstitialsShownToday;
    storage_.Save(data_);
}

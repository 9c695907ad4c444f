/*
 * Stores for each context when its cool-down began, and compares that with the current time.
 */
#include "RewardedAdsPersistence.h"

#include "liveops/ads/StoredAdTime.h"
#include "persistence/store/KorvanePlayerPrefs.h"

static PlayerPrefsSignedString CooldownOf(const std::string& context) {
    return {"RewardedVideoStore", "WATCH_VIDEO_COOLDOWN" + context};
}

bool RewardedAdsPersistence::IsContextOnCooldown(const std::string& context,
                                                 int requiredCooldownInSeconds) {
    if (requiredCooldownInSeconds < 1) return false;
    const DateTime started = StoredAdTime::Read(CooldownOf(context).Load());
    // A start in the future can come from a clock that was put back. Restarting keeps the wait
    // from lasting until the clock catches up. This call still returns true.
    if (started > DateTime::UtcNow()) StartContextCooldown(context);
    return (DateTime::UtcNow() - started).TotalSeconds() < requiredCooldownInSeconds;
}

void RewardedAdsPersistence::StartContextCooldown(const std::string& context) {
    CooldownOf(context).Save(StoredAdTime::Write(DateTime::UtcNow()));
}

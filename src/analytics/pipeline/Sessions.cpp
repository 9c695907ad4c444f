/*
 * Stores the session ids and the time of the last activity as strings in KorvanePlayerPrefs and
 * reads them from there on each call, so the classes keep no state of their own.
 */
#include "Sessions.h"

#include "foundation/random/guid.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>

namespace {
constexpr const char *currentSessionKey = "KorvaneAnalyticsCurrentSessionId",
                     *lastSessionKey = "KorvaneAnalyticsLastSessionId",
                     *lastActiveKey = "KorvaneAnalyticsLastActiveTimestamp";
}

std::string SessionIdRepository::GetPreviousSessionId() const {
    return KorvanePlayerPrefs::GetString(lastSessionKey);
}
std::string SessionIdRepository::GetCurrentSessionId() const {
    return KorvanePlayerPrefs::GetString(currentSessionKey);
}

void SessionIdRepository::NewSession() {
    // Has to come first: the next line overwrites the current id, which would then be lost as the
    // previous one.
    KorvanePlayerPrefs::SetString(lastSessionKey, GetCurrentSessionId());
    KorvanePlayerPrefs::SetString(currentSessionKey, NewGuid());
}

double ToTimestamp(DateTime utc) { return (utc - DateTime::On(1970, 1, 1)).TotalSeconds(); }

void TimestampRepository::UpdateLastActiveTimestamp() {
    KorvanePlayerPrefs::SetString(lastActiveKey, Format("{0}", GetCurrentTimestamp()));
}

double TimestampRepository::GetPersistedLastActiveTimestamp() const {
    std::string text = KorvanePlayerPrefs::GetString(lastActiveKey);
    // A stored "12,5" is read as 12.5. Text that isn't a number gives 0.
    std::ranges::replace(text, ',', '.');
    return ReadNumber<double>(text).value_or(0);
}

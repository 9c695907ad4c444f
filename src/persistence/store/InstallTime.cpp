#include "InstallTime.h"

#include "foundation/log/log.h"
#include "foundation/time/date_helper.h"

#include <algorithm>

namespace {
constexpr LogCategory installTimeTracking{"InstallTimeTracking"};
constexpr const char* installDateFormat = "yyyy-MM-dd HH:mm:ss";

std::optional<DateTime> LoadDate(const char* key) {
    const std::string text = PlayerPrefsSignedString("", key).Load();
    if (text.empty()) return {};
    const auto date = DateHelper::ParseDateTimeCultureSafe(text, installDateFormat);
    if (date) return *date;
    Log::Error(installTimeTracking, "Ignored a stored installation date: {0}", date.error());
    return {};
}
}  // namespace

InstallTime::InstallTime() {
    constexpr const char* own = "InstallTimeTrackingFirstInstallTime";
    const auto known = LoadDate(own);
    time_ = known.value_or(DateTime::UtcNow());
    if (known) return;
    for (const char* older :
         {"FeatureManagerFirstInstallTime", "AdProviderManagerFirstInstallTime"})
        time_ = std::min(time_, LoadDate(older).value_or(time_));
    PlayerPrefsSignedString("", own).Save(ToText(time_, installDateFormat));
}

std::int64_t InstallTime::GetSecondsSinceFirstInstall() const {
    return (DateTime::UtcNow() - time_).Seconds();
}

/*
 * Turns a moment into a phrase in the player's language by letting PrettyDate write it in English
 * and then swapping that phrase for a translated one. The English ending selects the translation,
 * and the number in front is carried over.
 */
#include "PassedTime.h"

#include "L.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"

#include <algorithm>

// Must know the endings of all texts that PrettyDate::GetPrettyDate returns, or it crashes.
static std::string Translate(std::string_view date) {
    const std::pair<std::string_view, std::string> endings[] = {
        {" weeks ago", L::Get("{0} weeks ago")},
        {"1 week ago", L::Get("1 week ago")},
        {" days ago", L::Get("{0} days ago")},
        {"yesterday", L::Get("yesterday")},
        {" hours ago", L::Get("{0} hours ago")},
        {"1 hour ago", L::Get("1 hour ago")},
        {" minutes ago", L::Get("{0} minutes ago")},
        {"1 minute ago", L::Get("1 minute ago")},
        {"just now", L::Get("just now")}};
    const auto found = std::ranges::find_if(
        endings, [&](const auto& ending) { return date.ends_with(ending.first); });
    // "3 weeks ago" gives "3" for {0}. "yesterday" has no space, so the whole word is passed, but
    // its source text has no {0}.
    return Format(found->second, date.substr(0, date.find(' ')));
}

std::optional<std::string> FormatPassedTime(const DateTime& since) {
    // Both times are in UTC, so the time zone of since doesn't distort the difference.
    const TimeSpan passed = DateTime::UtcNow() - since.ToUtc();
    return PrettyDate::GetPrettyDate(DateTime::Now() - std::max(passed, TimeSpan()))
        .transform(Translate);
}

#include "game_service.h"

#include "foundation/time/clock.h"

#include <ctime>

std::string GameService::Complete(const std::string& url) const {
    if (address.empty() || !IsServiceUrl(url)) return url;
    return address + url.substr(scheme.size());
}

std::string GameService::CompleteForPlayer(const std::string& url) const {
    if (address.empty() || !IsServiceUrl(url)) return url;
    return Complete(url) + (url.contains('?') ? "&" : "?") + "language=" + language;
}

double WebTime() {
    if (webTimeFollowsFrames) return frameClock.unscaledTime;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

#include "LiveProfilerEnabler.h"

#include "foundation/text/utf8.h"

#include <cstdint>

bool LiveProfilerEnabler::IsEnabled() const {
    if (ForceEnable) return true;
    const auto config = configGetter_.Get();
    const int every = config->EnabledForEveryNthDevice;
    return config->FeatureEnabled && every != 0 && std::int64_t(deviceIdHashCode_) % every == 0;
}

// The letters count in pairs of UTF-16. Which machines measure rests on it: it stays as it is.
int LiveProfilerEnabler::HashOf(std::string_view deviceId) {
    std::uint32_t sums[] = {5381, 5381};
    std::size_t count = 0;
    const auto add = [&](std::uint32_t unit) {
        std::uint32_t& sum = sums[count++ % 2];
        sum = (sum * 33) ^ unit;
    };
    while (!deviceId.empty()) {
        const char32_t letter = TakeLetter(deviceId);
        if (!letter) break;
        if (letter > 0xFFFF) add(0xD7C0 + (letter >> 10));
        add(letter > 0xFFFF ? 0xDC00 + (letter & 0x3FF) : letter);
    }
    const std::uint32_t hash = sums[0] + sums[1] * 1566083941u;
    return std::int32_t(hash) < 0 ? std::int32_t(0 - hash) : std::int32_t(hash);
}

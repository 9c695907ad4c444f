/*
 * Picks a fixed share of devices by the remainder of a hash of their ID, unless ForceEnable or the
 * configuration decides first.
 */
#include "LiveProfilerEnabler.h"

#include "foundation/text/text_hash.h"

bool LiveProfilerEnabler::IsEnabled() const {
    if (ForceEnable) return true;
    const auto config = configGetter_.Get();
    const int every = config->EnabledForEveryNthDevice;
    // The test for 0 must come before the remainder, which would otherwise divide by zero. With
    // 10, hash 1230 is measured and 1234 isn't. In 64 bits even a divisor of -1 can't overflow.
    return config->FeatureEnabled && every != 0 && std::int64_t(deviceIdHashCode_) % every == 0;
}

// Don't change this: it decides which machines are measured.
int LiveProfilerEnabler::HashOf(std::string_view deviceId) {
    return int(WithoutSign(TextHash(deviceId)));
}

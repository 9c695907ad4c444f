#include "LiveProfilerEnabler.h"

#include "foundation/text/text_hash.h"

bool LiveProfilerEnabler::IsEnabled() const {
    if (ForceEnable) return true;
    const auto config = configGetter_.Get();
    const int every = config->EnabledForEveryNthDevice;
    return config->FeatureEnabled && every != 0 && std::int64_t(deviceIdHashCode_) % every == 0;
}

// Which machines measure rests on it: it stays as it is.
int LiveProfilerEnabler::HashOf(std::string_view deviceId) {
    return int(WithoutSign(TextHash(deviceId)));
}

// Decides whether this machine is measured. Only some are, and always the same ones.
#pragma once
#include "LiveProfilerConfig.h"
#include "boot/configuration/IConfigGetter.h"

#include <string_view>

struct ILiveProfilerEnabler {
    virtual ~ILiveProfilerEnabler() = default;
    virtual bool IsEnabled() const = 0;
};

class LiveProfilerEnabler : public ILiveProfilerEnabler {
public:
    LiveProfilerEnabler(const IConfigGetter<LiveProfilerConfig>& configGetter,
                        std::string_view deviceId)
        : configGetter_(configGetter), deviceIdHashCode_(HashOf(deviceId)) {}

    bool IsEnabled() const override;
    static int HashOf(std::string_view deviceId);

    static inline bool ForceEnable = false;  // whatever the configuration says

private:
    const IConfigGetter<LiveProfilerConfig>& configGetter_;
    const int deviceIdHashCode_;
};

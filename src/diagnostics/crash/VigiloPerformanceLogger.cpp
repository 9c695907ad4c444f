#include "VigiloPerformanceLogger.h"

#include "diagnostics/profiling/LiveProfilerSample.h"
#include "foundation/text/format.h"
#include "liveops/features/IFeatureActivatorRegistry.h"
#include "liveops/placements/IPlacementRunner.h"

#include <cmath>

namespace {
// For pairs of events that are raised before and after a piece of work, with its name.
template <class Started>
Connection ConnectMomentStart(Started& event, IVigilo& vigilo, const char* kind) {
    return event.Connect([&vigilo, kind](std::string_view name) {
        vigilo.StartMoment(std::string(kind).append(name));
    });
}
template <class Ended>
Connection ConnectMomentEnd(Ended& event, IVigilo& vigilo, const char* kind) {
    return event.Connect([&vigilo, kind](std::string_view name) {
        vigilo.EndMoment(std::string(kind).append(name), name);
    });
}

constexpr auto featureMoment = "FeatureActivated:", placementMoment = "Placement:";
}  // namespace

VigiloPerformanceLogger::VigiloPerformanceLogger(
    IVigilo& vigilo, ILiveProfiler& liveProfiler, IPlacementEvents& placementEvents,
    IFeatureActivatorEvents& featureActivatorEvents,
    const IConfigGetter<VigiloPerformanceLoggingConfig>& configGetter)
    : vigilo_(vigilo),
      configGetter_(configGetter),
      beforeFeature_(
          ConnectMomentStart(featureActivatorEvents.BeforeFeatureActivated, vigilo, featureMoment)),
      afterFeature_(
          ConnectMomentEnd(featureActivatorEvents.AfterFeatureActivated, vigilo, featureMoment)),
      beforePlacement_(
          ConnectMomentStart(placementEvents.OnBeforePlacementOpened, vigilo, placementMoment)),
      afterPlacement_(
          ConnectMomentEnd(placementEvents.OnAfterPlacementClosed, vigilo, placementMoment)) {
    liveProfiler.AddListener(*this);
}

void VigiloPerformanceLogger::OnSampleStarted(const LiveProfilerSample& sample) {
    if (configGetter_.Get()->Enabled) vigilo_.StartMoment(sample.Id);
}

void VigiloPerformanceLogger::OnSampleEnded(const LiveProfilerSample& sample) {
    if (!configGetter_.Get()->Enabled) return;
    if (sample.DurationMS == 0)
        vigilo_.EndMoment(sample.Id);
    else
        vigilo_.EndMoment(sample.Id, {}, ReportOf(sample));
}

const IVigilo::Payload& VigiloPerformanceLogger::ReportOf(const LiveProfilerSample& sample) {
    report_.clear();
    const auto add = [this](const char* key, std::string value) {
        report_.emplace_back(key, std::move(value));
    };
    add("Id", sample.Id);
    add("Trigger", sample.Trigger);
    add("Context", sample.Context);
    add("FramesBelowTargetFPS", std::to_string(sample.FramesBelowTargetFPS));
    add("LongestFrameMS", std::to_string(sample.LongestFrameMS));
    add("DurationMS", std::to_string(sample.DurationMS));
    add("MeanFPS", Format("{0}", std::nearbyint(sample.MeanFPS() * 100) / 100));
    add("MaxTextureMemoryUsage", FormatMemorySize(sample.MaxTextureMemoryUsageKB));
    add("MaxApplicationMemoryUsage", FormatMemorySize(sample.MaxApplicationMemoryUsageKB));
    add("MaxMonoMemoryUsage", FormatMemorySize(sample.MaxMonoMemoryUsageKB));
    return report_;
}

std::string VigiloPerformanceLogger::FormatMemorySize(int kilobytes) {
    constexpr int megabyte = 1024, gigabyte = 1024 * 1024;
    if (kilobytes < megabyte) return Format("{0}KB", kilobytes);
    const bool isSmall = kilobytes < gigabyte;
    const double size = double(kilobytes) / (isSmall ? megabyte : gigabyte);
    return Format(isSmall ? "{0}MB" : "{0}GB", std::round(size * 100) / 100);
}

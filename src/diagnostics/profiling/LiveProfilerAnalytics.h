// Analytics events of the profiler.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;
struct ISystemInfo;
struct LiveProfilerSample;

// One finished sample as it is sent. It copies all it needs, so the sample may be deleted once the
// constructor returns.
struct LiveProfilerSampleEvent : BasicEvent {
    LiveProfilerSampleEvent() = default;
    // Beyond copying, this reads the state of the device and goes through the folder of downloaded
    // archives, so it isn't free. Build it once per sample.
    explicit LiveProfilerSampleEvent(const LiveProfilerSample& sample);

    RequiredParam<std::string> SampleID;
    RequiredParam<int> SampleDurationMS;
    RequiredParam<std::string> SampleTrigger, SampleContext;
    // MeanFPS has two special values: 0 if there were no frames, and the smallest int if there
    // were frames but no measurable time.
    RequiredParam<int> MeanFPS, NumFramesBelowTargetFPS;
    RequiredParam<double> MeanTargetFPSDifference;  // seconds per frame
    RequiredParam<int> SampleDurationFrames, SampleFrameCountBelow10FPS, SampleFrameCountBelow20FPS,
        SampleFrameCountBelow30FPS, SampleFrameCountAbove55FPS, SampleLongestFrameMS,
        MaxApplicationMemoryUsageKB, MaxMonoMemoryUsageKB, MaxTextureMemoryUsageKB,
        UserInteractionCount, UserInteractionSpikeCount, TotalReservedMemoryKB, BatteryLevel,
        DiskCacheUsageKB, MaxActiveBundleDownloads, AssetBundleDownloadsStarted,
        AssetBundleDownloadsCompleted, AssetBundleDownloadsFailed, AssetBundleKbDownloaded;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// What the machine can do, gathered when the event is built. It derives from AnalyticsEvent
// directly, so it has no parameters of BasicEvent.
struct DeviceCapabilitiesEvent : AnalyticsEvent {
    DeviceCapabilitiesEvent() = default;
    explicit DeviceCapabilitiesEvent(const ISystemInfo& systemInfo);

    // The three ETC2 values are set together from one fact. A8 only tells whether graphics work at
    // all.
    RequiredParam<bool> SupportsTextureFormat_ETC2_RGB, SupportsTextureFormat_ETC2_RGBA1,
        SupportsTextureFormat_ETC2_RGBA8, SupportsTextureFormat_ASTC_RGBA_4x4,
        SupportsTextureFormat_DXT5, SupportsTextureFormat_A8;
    RequiredParam<int> GraphicsShaderLevel;
    RequiredParam<std::string> DeviceModel, Model, Device, NpotSupport;
    RequiredParam<int> ProcessorFrequency;
    RequiredParam<std::string> ProcessorType;
    RequiredParam<int> ProcessorCount;
    RequiredParam<std::string> OperatingSystem;
    RequiredParam<bool> SupportsShadows, SupportsInstancing;
    RequiredParam<int> SystemMemorySize, GraphicsMemorySize, SupportedRenderTargetCount,
        MaxTextureSize, GraphicsDeviceVendorID;
    RequiredParam<std::string> GraphicsDeviceName;
    RequiredParam<bool> SupportsImageEffects;
    RequiredParam<std::string> CopyTextureSupport;
    // In KB, unlike SystemMemorySize and GraphicsMemorySize, which are in MB.
    OptionalParam<int> AndroidAvailMemKb, AndroidLowMemoryThresholdKb, AndroidTotalMemoryKb;
    RequiredParam<int> ScreenWidthPixels, ScreenHeightPixels;
    OptionalParam<double> ScreenWidthPPI, ScreenHeightPPI, ScreenWidthInches, ScreenHeightInches,
        ScreenSizeInches;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// What the profiler needs from analytics. It knows only this interface and not how events are
// built or sent.
struct ILiveProfilerAnalytics {
    virtual ~ILiveProfilerAnalytics() = default;
    virtual void LogLiveProfilerSample(const LiveProfilerSample& sample) = 0;
    virtual void LogDeviceCapabilities(const ISystemInfo& systemInfo) = 0;
    // For samples that went wrong, such as one begun twice. It's sent as an error and doesn't
    // count as a normal sample.
    virtual void LogClientErrorEventFromSample(std::string errorName,
                                               const LiveProfilerSample& sample) = 0;
};

// Builds the events and passes them to analytics, which has to outlive this object because only a
// reference is kept.
class LiveProfilerAnalytics : public ILiveProfilerAnalytics {
public:
    explicit LiveProfilerAnalytics(IAnalytics& analytics) : analytics_(analytics) {}

    void LogLiveProfilerSample(const LiveProfilerSample& sample) override;
    void LogDeviceCapabilities(const ISystemInfo& systemInfo) override;
    void LogClientErrorEventFromSample(std::string errorName,
                                       const LiveProfilerSample& sample) override;

private:
    IAnalytics& analytics_;
};

void AddLiveProfilingEvents(EventClasses& events);

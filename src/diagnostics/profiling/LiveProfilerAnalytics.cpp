/*
 * Turns finished samples and facts about the machine into analytics events. The constructors of
 * the two events copy everything into plain parameters, and Members gives each parameter its name
 * and sometimes a description. LiveProfilerAnalytics builds an event for each call and passes it
 * on at once, keeping nothing itself. Errors about a sample go out as a general client error event
 * with the sample's data as text.
 */
#include "LiveProfilerAnalytics.h"

#include "LiveProfilerSample.h"
#include "LiveProfilerUtils.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "cloud/downloads/BundleCache.h"
#include "engine/draw/graphics_facts.h"
#include "engine/host/facts.h"
#include "foundation/records/members.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "persistence/device/DeviceUtils.h"
#include "persistence/device/ISystemInfo.h"

#include <cmath>
#include <filesystem>
#include <limits>

namespace {
// The largest int caps long durations; the smallest marks a rate that can't be expressed.
constexpr int maxInt = std::numeric_limits<int>::max(), minInt = std::numeric_limits<int>::min();

// 0 if there were no frames. If there were frames, but no time has passed, returns the smallest
// int, which the reports recognise.
int RoundedRate(double rate) {
    // Written as "not greater" so that NaN, which fails every comparison, also gives 0. A rate of
    // 59.7 becomes 60, an infinite one the smallest int.
    if (!(rate > 0)) return 0;
    return rate < maxInt ? int(std::lrintf(float(rate))) : minInt;
}

// The size of all downloaded archives: a few dozen files in one folder.
int DiskCacheKB() {
    std::error_code none;
    std::uintmax_t bytes = 0;
    // With an error code, a folder that can't be opened gives an empty range instead of an
    // exception, and the result is 0. Subfolders aren't searched.
    for (const auto& file : std::filesystem::directory_iterator(BundleCache().Folder(), none)) {
        const std::uintmax_t size = file.file_size(none);
        // On failure file_size returns the largest possible number, which would spoil the sum, so
        // such a file is left out.
        if (!none) bytes += size;
    }
    // Divided after adding up, so the fractions of single files aren't lost: two files of 1536
    // bytes give 3 KB, not 2.
    return int(bytes / 1024);
}

// Returns a reference to one of its arguments, so don't keep the result if one of them is a
// temporary.
const std::string& FirstNonEmpty(const std::string& text, const std::string& otherwise) {
    return text.empty() ? otherwise : text;
}
}  // namespace

// ---------------------------------------------------------------- samples
LiveProfilerSampleEvent::LiveProfilerSampleEvent(const LiveProfilerSample& sample) {
    // Taken once, because the mean below and the reported number of frames have to agree.
    const int frames = sample.DurationFrames();
    SampleID = sample.Id;
    // The sample counts in 64 bits, the event in an int. Anything above about 24.8 days is
    // reported as the largest int instead of wrapping round to a negative number.
    SampleDurationMS = int(std::min<std::int64_t>(sample.DurationMS, maxInt));
    // Trigger and context are required in the event, so an empty one is replaced by the id of the
    // sample.
    SampleTrigger = FirstNonEmpty(sample.Trigger, sample.Id);
    SampleContext = FirstNonEmpty(sample.Context, sample.Id);
    MeanFPS = RoundedRate(sample.MeanFPS());
    NumFramesBelowTargetFPS = sample.FramesBelowTargetFPS;
    // Without frames there is nothing to divide by, and the mean is 0. If 120 frames came late by
    // 0.6 seconds in total, the mean is 0.005.
    MeanTargetFPSDifference = frames < 1 ? 0.0 : sample.CumulativeTargetFPSDifference / frames;
    SampleDurationFrames = frames;
    SampleFrameCountBelow10FPS = sample.FramesBelow10FPS;
    SampleFrameCountBelow20FPS = sample.FramesBelow20FPS;
    SampleFrameCountBelow30FPS = sample.FramesBelow30FPS;
    SampleFrameCountAbove55FPS = sample.FramesAbove55FPS;
    SampleLongestFrameMS = sample.LongestFrameMS;
    MaxApplicationMemoryUsageKB = sample.MaxApplicationMemoryUsageKB;
    MaxMonoMemoryUsageKB = sample.MaxMonoMemoryUsageKB;
    MaxTextureMemoryUsageKB = sample.MaxTextureMemoryUsageKB;
    UserInteractionCount = sample.UserInteractionCount;
    UserInteractionSpikeCount = sample.UserInteractionSpikeCount;
    // Reserved memory, battery and disk cache aren't recorded in the sample. They are read now, so
    // they describe the moment of logging, not the course of the sample.
    TotalReservedMemoryKB = LiveProfilerUtils::GetReservedMemoryKB();
    // From a fraction to whole percent, cut off and not rounded: 0.5 becomes 50.
    BatteryLevel = int(hostFacts.battery * 100);
    DiskCacheUsageKB = DiskCacheKB();
    MaxActiveBundleDownloads = sample.MaxActiveBundleDownloads;
    AssetBundleDownloadsStarted = sample.AssetBundleDownloadsStarted;
    AssetBundleDownloadsCompleted = sample.AssetBundleDownloadsCompleted;
    AssetBundleDownloadsFailed = sample.AssetBundleDownloadsFailed;
    // The sample adds up bytes; only the total is cut to whole KB, so 1536 bytes are reported as
    // 1.
    AssetBundleKbDownloaded = int(sample.AssetBundleBytesDownloaded / 1024);
}

EventInfo LiveProfilerSampleEvent::Info() const {
    return {.name = "liveProfilerSample", .category = "LiveProfiling"};
}

// A new parameter needs three places: its declaration, its value in the constructor and a line
// here. Without the line, the list doesn't learn of it.
void LiveProfilerSampleEvent::Members(MemberList& m) {
    m("SampleID", SampleID);
    m("SampleDurationMS", SampleDurationMS);
    m("SampleTrigger", SampleTrigger, "What started it");
    m("SampleContext", SampleContext);
    m("MeanFPS", MeanFPS);
    m("NumFramesBelowTargetFPS", NumFramesBelowTargetFPS);
    m("MeanTargetFPSDifference", MeanTargetFPSDifference, "Seconds a frame came late");
    m("SampleDurationFrames", SampleDurationFrames);
    m("SampleFrameCountBelow10FPS", SampleFrameCountBelow10FPS);
    m("SampleFrameCountBelow20FPS", SampleFrameCountBelow20FPS);
    m("SampleFrameCountBelow30FPS", SampleFrameCountBelow30FPS);
    m("SampleFrameCountAbove55FPS", SampleFrameCountAbove55FPS);
    m("SampleLongestFrameMS", SampleLongestFrameMS);
    m("MaxApplicationMemoryUsageKB", MaxApplicationMemoryUsageKB);
    m("MaxMonoMemoryUsageKB", MaxMonoMemoryUsageKB, "On the heap");
    m("MaxTextureMemoryUsageKB", MaxTextureMemoryUsageKB);
    m("UserInteractionCount", UserInteractionCount);
    m("UserInteractionSpikeCount", UserInteractionSpikeCount, "Followed by a very slow frame");
    m("TotalReservedMemoryKB", TotalReservedMemoryKB);
    m("BatteryLevel", BatteryLevel, "Percent");
    m("DiskCacheUsageKB", DiskCacheUsageKB);
    m("MaxActiveBundleDownloads", MaxActiveBundleDownloads);
    m("AssetBundleDownloadsStarted", AssetBundleDownloadsStarted);
    m("AssetBundleDownloadsCompleted", AssetBundleDownloadsCompleted);
    m("AssetBundleDownloadsFailed", AssetBundleDownloadsFailed);
    m("AssetBundleKbDownloaded", AssetBundleKbDownloaded);
    // The parameters of the base come after those of the sample.
    BasicEvent::Members(m);
}

// ---------------------------------------------------------------- the machine
DeviceCapabilitiesEvent::DeviceCapabilitiesEvent(const ISystemInfo& systemInfo) {
    const GraphicsFacts& card = graphicsFacts;
    // A version above 0 stands for working graphics. Several answers below follow from this alone
    // and aren't asked of the driver one by one.
    const bool draws = card.version > 0;
    // One fact answers for all three ETC2 formats, so they can't differ in a report.
    SupportsTextureFormat_ETC2_RGB = SupportsTextureFormat_ETC2_RGBA1 =
        SupportsTextureFormat_ETC2_RGBA8 = card.hasEtc2;
    SupportsTextureFormat_ASTC_RGBA_4x4 = card.hasAstc;
    SupportsTextureFormat_DXT5 = card.hasDxt5;
    SupportsTextureFormat_A8 = draws;
    GraphicsShaderLevel = card.version;
    // Maker and model as the host reports them, joined by a space. Model and Device below come
    // from systemInfo instead and may be worded differently.
    DeviceModel = Format("{0} {1}", hostFacts.manufacturer, hostFacts.model);
    Model = systemInfo.GetModel();
    Device = systemInfo.GetDevice();
    NpotSupport = draws ? "Full" : "None";
    ProcessorFrequency = hostFacts.processorSpeed;
    ProcessorType = hostFacts.processor;
    ProcessorCount = hostFacts.processors;
    OperatingSystem = hostFacts.operatingSystem;
    SupportsShadows = SupportsInstancing = SupportsImageEffects = draws;
    SystemMemorySize = hostFacts.memory;
    GraphicsMemorySize = card.memory;
    SupportedRenderTargetCount = card.targets;
    MaxTextureSize = card.textureSize;
    GraphicsDeviceVendorID = 0;  // drivers only report names
    GraphicsDeviceName = card.device;
    // A fixed text for any working graphics, not a list put together from single abilities.
    CopyTextureSupport = draws ? "Basic, TextureToRT, RTToTexture" : "None";
    // One reading for all three numbers, so that they belong to the same moment.
    const auto memory = DeviceUtilsAndroid::GetMemoryInfo();
    // Divided before the conversion, because the bytes of a common device don't fit into an int: 4
    // GB are 4294967296 bytes, but 4194304 KB.
    AndroidAvailMemKb = int(memory.availMem / 1024);
    AndroidLowMemoryThresholdKb = int(memory.threshold / 1024);
    AndroidTotalMemoryKb = int(memory.totalMem / 1024);
    ScreenWidthPixels = DeviceUtilsAndroid::GetWidthPixels();
    ScreenHeightPixels = DeviceUtilsAndroid::GetHeightPixels();
    // The screen's density and size go into parameters of type double, whatever type the device
    // functions return.
    ScreenWidthPPI = double(DeviceUtilsAndroid::GetXDPI());
    ScreenHeightPPI = double(DeviceUtilsAndroid::GetYDPI());
    ScreenWidthInches = double(DeviceUtilsAndroid::GetWidthInches());
    ScreenHeightInches = double(DeviceUtilsAndroid::GetHeightInches());
    ScreenSizeInches = double(DeviceUtilsAndroid::GetScreenInches());
}

EventInfo DeviceCapabilitiesEvent::Info() const {
    return {.name = "deviceCapabilities", .category = "LiveProfiling"};
}

// Lists the parameters of the machine. Unlike the sample event, it doesn't call Members of its
// base.
void DeviceCapabilitiesEvent::Members(MemberList& m) {
    m("SupportsTextureFormat_ETC2_RGB", SupportsTextureFormat_ETC2_RGB);
    m("SupportsTextureFormat_ETC2_RGBA1", SupportsTextureFormat_ETC2_RGBA1);
    m("SupportsTextureFormat_ETC2_RGBA8", SupportsTextureFormat_ETC2_RGBA8);
    m("SupportsTextureFormat_ASTC_RGBA_4x4", SupportsTextureFormat_ASTC_RGBA_4x4);
    m("SupportsTextureFormat_DXT5", SupportsTextureFormat_DXT5);
    m("SupportsTextureFormat_A8", SupportsTextureFormat_A8);
    m("GraphicsShaderLevel", GraphicsShaderLevel);
    m("DeviceModel", DeviceModel);
    m("Model", Model);
    m("Device", Device);
    m("NpotSupport", NpotSupport, "Textures whose sides are no powers of two");
    m("ProcessorFrequency", ProcessorFrequency, "MHz");
    m("ProcessorType", ProcessorType);
    m("ProcessorCount", ProcessorCount);
    m("OperatingSystem", OperatingSystem);
    m("SupportsShadows", SupportsShadows);
    m("SupportsInstancing", SupportsInstancing);
    m("SystemMemorySize", SystemMemorySize, "MB");
    m("GraphicsMemorySize", GraphicsMemorySize, "MB");
    m("SupportedRenderTargetCount", SupportedRenderTargetCount);
    m("MaxTextureSize", MaxTextureSize);
    m("GraphicsDeviceVendorID", GraphicsDeviceVendorID);
    m("GraphicsDeviceName", GraphicsDeviceName);
    m("SupportsImageEffects", SupportsImageEffects);
    m("CopyTextureSupport", CopyTextureSupport);
    m("AndroidAvailMemKb", AndroidAvailMemKb);
    m("AndroidLowMemoryThresholdKb", AndroidLowMemoryThresholdKb);
    m("AndroidTotalMemoryKb", AndroidTotalMemoryKb);
    m("ScreenWidthPixels", ScreenWidthPixels);
    m("ScreenHeightPixels", ScreenHeightPixels);
    m("ScreenWidthPPI", ScreenWidthPPI);
    m("ScreenHeightPPI", ScreenHeightPPI);
    m("ScreenWidthInches", ScreenWidthInches);
    m("ScreenHeightInches", ScreenHeightInches);
    m("ScreenSizeInches", ScreenSizeInches);
}

// ---------------------------------------------------------------- logging
void LiveProfilerAnalytics::LogLiveProfilerSample(const LiveProfilerSample& sample) {
    // A sample with a negative duration is left out without a message. Zero is a valid duration
    // and is logged.
    if (sample.DurationMS >= 0) analytics_.LogEvent(LiveProfilerSampleEvent(sample));
}

void LiveProfilerAnalytics::LogDeviceCapabilities(const ISystemInfo& systemInfo) {
    // Builds the event anew on each call, so memory is read again each time. The profiler calls
    // this once, in its constructor.
    analytics_.LogEvent(DeviceCapabilitiesEvent(systemInfo));
}

void LiveProfilerAnalytics::LogClientErrorEventFromSample(std::string errorName,
                                                          const LiveProfilerSample& sample) {
    // There is no check of the duration here, so the error goes out even for a sample that
    // LogLiveProfilerSample would leave out. The mean rate is written with two decimals and not
    // passed through RoundedRate.
    analytics_.LogEvent(ClientErrorEvent(
        std::move(errorName), CallStack(), nullptr,
        {Format("Id (sampleID or uniqueSampleId): {0}", sample.Id),
         Format("Trigger: {0}", sample.Trigger), Format("Context: {0}", sample.Context),
         Format("DurationMS: {0}", sample.DurationMS),
         Format("DurationFrames: {0}", sample.DurationFrames()),
         Format("MeanFPS: {0:F2}", sample.MeanFPS())}));
}

// Makes both event types known to the list of event classes. A new profiling event belongs here
// too.
void AddLiveProfilingEvents(EventClasses& events) {
    events.Add<LiveProfilerSampleEvent>();
    events.Add<DeviceCapabilitiesEvent>();
}

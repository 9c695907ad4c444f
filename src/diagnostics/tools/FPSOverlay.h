// Shows performance counters in a corner of the screen. Their values are also available by command
// and in a panel.
#pragma once
#include "PerformanceCounter.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <map>

class Commands;
struct IDownloadStatsTracker;

// A button in the same template can call "InvokeToggle".
class FPSOverlayToggle : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override;
    Event<> Toggled;
};

class FPSOverlay : ComponentLifecycleHandler<FPSOverlayToggle> {
public:
    FPSOverlay(Commands& commands, const IDownloadStatsTracker& downloads);

    void Toggle() { Show(!IsVisible()); }
    void Show(bool visible);
    bool IsVisible() const { return overlay_ != nullptr; }
    void SetInfoText(std::string info) { info_ = std::move(info); }  // shown after the counters

    // Which counters are shown in the corner.
    static inline bool showFPS = true, showFramesBelowTarget = false, showTextureMemory = true,
                       showMonoMemory = false, showAppMemory = true, showActiveDownloads = false,
                       showTotalDownloads = false;

private:
    enum class SamplingRate { EachFrame, NowAndThen };
    struct Counter {
        const char* name;  // for commands
        PerformanceCounter counter;
        const bool& isShown;
        SamplingRate sampled;
        std::function<double()> read;
    };

    static std::vector<Counter> MakeCounters(const IDownloadStatsTracker& downloads);
    void InitializeComponent(FPSOverlayToggle& toggle) override;
    void TeardownComponent(FPSOverlayToggle& toggle) override { toggles_.erase(&toggle); }
    Routine Sample();
    void Draw();
    void DrawPanel();

    std::vector<Counter> counters_;
    std::string info_;
    std::map<const FPSOverlayToggle*, Connection> toggles_;
    const std::shared_ptr<void> panel_;
    std::shared_ptr<void> overlay_;  // null while it's hidden
    Fiber sampling_;
};

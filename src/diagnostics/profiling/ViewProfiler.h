// Measures how the game runs while each view is on the screen.
#pragma once
#include "LiveProfilerConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"

struct ILiveProfiler;
struct IView;
struct IViewStackEvents;

class ViewProfiler {
public:
    ViewProfiler(const IConfigGetter<LiveProfilerConfig>& configGetter, ILiveProfiler& liveProfiler,
                 IViewStackEvents& viewStackEvents);

private:
    bool IsEnabled() const;

    const IConfigGetter<LiveProfilerConfig>& configGetter_;
    ILiveProfiler& liveProfiler_;
    const Connection willShow_, didHide_;
};

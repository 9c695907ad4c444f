/*
 * Turns the view stack's events into samples: one begins when a view is about to show and ends
 * when it has been hidden. Both handlers check the configuration at the time of the event.
 */
#include "ViewProfiler.h"

#include "foundation/log/ILiveProfiler.h"
#include "ui/views/stack/IViewStackEvents.h"

static constexpr auto viewSample = "UIView";

// If a second view with the same name is shown, the first one's sample ends.
ViewProfiler::ViewProfiler(const IConfigGetter<LiveProfilerConfig>& configGetter,
                           ILiveProfiler& liveProfiler, IViewStackEvents& viewStackEvents)
    : configGetter_(configGetter),
      liveProfiler_(liveProfiler),
      willShow_(viewStackEvents.ViewWillShow.Connect([this](IView& view) {
          const std::string& name = view.Root().name;
          // The name serves as trigger, context and unique ID. The ID keeps views apart that are
          // open together, as they all share the sample ID.
          if (IsEnabled()) liveProfiler_.BeginSample(viewSample, name, name, name);
      })),
      didHide_(viewStackEvents.ViewDidHide.Connect([this](IView& view) {
          // Must pass the same pair of IDs as BeginSample above, or the sample isn't found.
          if (IsEnabled()) liveProfiler_.EndSample(viewSample, view.Root().name);
      })) {}

// ProfileViews is off by default, so views aren't measured until the configuration asks for it.
// Whether this machine was picked isn't checked here.
bool ViewProfiler::IsEnabled() const {
    const auto config = configGetter_.Get();
    return config->FeatureEnabled && config->ProfileViews;
}

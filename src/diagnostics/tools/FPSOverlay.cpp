#include "FPSOverlay.h"

#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "engine/panels/panels.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <cmath>

void FPSOverlay::Actions(ActionList& a) {
    a("InvokeToggle", [this] {
        visible_ = !visible_;
        Show();
    });
}

void FPSOverlay::Show() {
    panel_ = visible_ ? Panels::AddOverlay("FPS", [this] { Draw(); }) : nullptr;
}

void FPSOverlay::OnUpdate() {
    if (visible_) frameTime_.AddSample(frameClock.unscaledStep);
}

void FPSOverlay::Draw() const {
    const double average = frameTime_.Average();
    const Host& host = Host::Current();
    Panels::Text(Format("FPS: {0}  Target: {1} / {2}  Frame: {3} ms",
                        average > 0 ? std::lround(1 / average) : 0, host.targetFrameRate,
                        host.drawEvery, std::lround(average * 1000)));
    std::vector<Panels::Bar> bars;
    for (const double sample : frameTime_.Samples())
        bars.push_back(
            {frameTime_.GetColour(sample), float(frameTime_.GetBarHeightNormalized(sample))});
    Panels::Bars(bars);
    Panels::Text("Version " + hostFacts.version);
}

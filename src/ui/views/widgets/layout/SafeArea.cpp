#include "SafeArea.h"

#include "engine/host/facts.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

Rect SafeAreaGetter::GetSafeArea() {
    return safeAreaSnapshot_ == Rect() ? hostFacts.SafeArea() : safeAreaSnapshot_;
}

void SafeAreaGetter::CreateSnapshot() { safeAreaSnapshot_ = hostFacts.SafeArea(); }

void SafeArea::Members(MemberList& m) {
    m("conformX", conformX_);
    m("conformY", conformY_);
}

void SafeArea::Refresh() {
    Rect area = SafeAreaGetter::GetSafeArea();
    const Vector2 screen = hostFacts.ScreenSize();
    if (area == lastSafeArea_ && screen == lastScreenSize_) return;
    lastSafeArea_ = area;
    lastScreenSize_ = screen;
    if (screen.x < 1 || screen.y < 1) return;
    if (!conformX_) area = {0, area.y, screen.x, area.height};
    if (!conformY_) area = {area.x, 0, area.width, screen.y};
    if (area.x < 0 || area.y < 0 || area.width < 0 || area.height < 0) return;
    Placement placement = Owner().GetRectangle().GetPlacement();
    placement.anchorLow = area.Low() * Vector2(1 / screen.x, 1 / screen.y);
    placement.anchorHigh = area.High() * Vector2(1 / screen.x, 1 / screen.y);
    Owner().GetRectangle().Write(placement);
}

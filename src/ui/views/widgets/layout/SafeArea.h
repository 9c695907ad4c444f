// Keeps its node clear of notches and rounded corners.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/rect.h"

// The part of the screen on which everything can be seen and touched, in pixels.
class SafeAreaGetter {
public:
    static Rect GetSafeArea();
    // From now on, GetSafeArea() returns the current area, whatever covers the screen later.
    static void CreateSnapshot();

private:
    static inline Rect safeAreaSnapshot_;
};

class SafeArea : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { Refresh(); }
    void OnUpdate() override { Refresh(); }

private:
    void Refresh();

    bool conformX_ = true, conformY_ = true;
    Rect lastSafeArea_;
    Vector2 lastScreenSize_;
};

// For a part of an effect that may appear many times at once. The part is hidden if another one is
// shown close to it. Otherwise the lights would add up to white, and each of them costs time. More
// than three large flashes in a second can harm people with epilepsy.
#pragma once
#include "engine/node/component.h"

class ShownApart : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

private:
    bool CanHideOthers(double time) const;

    float distance_ = 1;    // cells
    float seconds_ = 0.1f;  // for how long it hides others, if its effect lasts that long
    double startTime_ = 0;
};

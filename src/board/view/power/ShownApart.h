// On a part of an effect of which many may come at once: it isn't shown close to another one.
// Lights add up to white, and each of them costs time.
#pragma once
#include "engine/node/component.h"

class ShownApart : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

private:
    bool HidesLater(double time) const;

    float distance_ = 1;  // cells
    double began_ = 0;
};

// On a part of an effect of which many may come at once: it isn't shown close to another one.
// Lights add up to white, and each of them costs time. More than three large ones in a second can
// harm people with epilepsy.
#pragma once
#include "engine/node/component.h"

class ShownApart : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

private:
    bool HidesLater(double time) const;

    float distance_ = 1;    // cells
    float seconds_ = 0.1f;  // for which it keeps others away, if its effect is there as long
    double began_ = 0;
};

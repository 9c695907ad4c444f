// A list that scrolls a row to its middle, and another one with each click.
#pragma once
#include "engine/node/node.h"

class ScrollView;

class FocusSample : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override { Focus(); }

private:
    void Focus();

    Ref<ScrollView> list_;
    int row_ = 10;  // the first row is 1
};

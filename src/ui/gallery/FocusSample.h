// A list that brings one of its rows into the middle, and another one with each click.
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
    int row_ = 10;  // the first one is 1
};

// A view for developers: it shows whatever is put into it.
#pragma once
#include "IView.h"

class ScenarioView : public Component, public IView {
public:
    Node& Root() override { return Owner(); }
    void Add(Node& object) { object.SetParent(Root()); }
};

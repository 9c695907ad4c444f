// An empty view for developers, in which any node can be shown.
#pragma once
#include "IView.h"

class ScenarioView : public Component, public IView {
public:
    Node& Root() override { return Owner(); }
    void Add(Node& object) { object.SetParent(Root()); }
};

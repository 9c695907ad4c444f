// What most views are built on: its root is the node that it sits on.
#pragma once
#include "IAwaitsAnswer.h"
#include "IView.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"

class GenericView : public Component, public IView, public IAwaitsAnswer {
public:
    Node& Root() override { return Owner(); }
    bool AwaitsAnswer() const override { return true; }
};

// A new view from its template, which must have a component with this interface on its top node.
// It's shown once it is pushed.
template <class T> T& CreateView(const std::string& path) {
    return Assets::Create<T>(path, NodeTree::Current().KeptScene());
}

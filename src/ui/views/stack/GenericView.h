// The base class of most views. Put it on the view's root node.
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

// Creates a view from a template, whose top node must have a component of type T. The view only
// appears when it's pushed to a stack.
template <class T> T& CreateView(const std::string& path) {
    return Assets::Create<T>(path, NodeTree::Current().PersistentScene());
}

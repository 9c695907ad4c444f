#include "component.h"

#include "component_classes.h"
#include "layout.h"
#include "node_tree.h"

#include <map>

namespace {
using NamedClasses = std::map<std::string_view, const ComponentClass*>;

NamedClasses& AllNamedClasses() {
    static NamedClasses all;
    return all;
}
}  // namespace

void AddComponentClass(const ComponentClass& kind) { AllNamedClasses()[kind.name] = &kind; }

const ComponentClass* FindComponentClass(std::string_view name) {
    const auto found = AllNamedClasses().find(name);
    return found == AllNamedClasses().end() ? nullptr : found->second;
}

int ComponentClasses::NewCast() {
    static int last = 0;
    return last++;
}

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    ChangeLayout();
    if (node_->Active()) NodeTree::Current().Tell(*this);
}

void Component::Destroy() {
    if (Gone() || dying_) return;
    dying_ = true;
    if (running_) NodeTree::Current().Tell(*this);
    Forget();
    NodeTree::Current().dyingComponents_.emplace_back(*this);
    ChangeLayout();
}

void Component::ChangeLayout() {
    if (As<IMeasured>(*this) || As<IArranger>(*this)) Layout::PartsChanged(*node_);
}

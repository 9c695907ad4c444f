#include "component.h"

#include "component_classes.h"
#include "foundation/text/format.h"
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

void AllMembers(void* component, MemberList& m) {
    auto& c = *static_cast<Component*>(component);
    m("enabled", c.enabled_);
    c.Members(m);
}

constinit const MemberType componentMembers = [] {
    MemberType type = memberType<Component>;
    type.members = AllMembers;
    type.afterReading = nullptr;
    return type;
}();

void AddComponentClass(const ComponentClass& kind) { AllNamedClasses()[kind.name] = &kind; }

const ComponentClass* FindComponentClass(std::string_view name) {
    const auto found = AllNamedClasses().find(name);
    return found == AllNamedClasses().end() ? nullptr : found->second;
}

int ComponentClasses::NewCastId() {
    static int last = 0;
    return last++;
}

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    ChangeLayout();
    if (node_->Active()) NodeTree::Current().NotifyChanged(*this);
}

void Component::Destroy() {
    if (IsDestroyed() || isBeingDestroyed_) return;
    isBeingDestroyed_ = true;
    if (running_) NodeTree::Current().NotifyChanged(*this);
    MarkAsDestroyed();
    NodeTree::Current().destroyedComponents_.emplace_back(*this);
    ChangeLayout();
}

void Component::ChangeLayout() {
    if (As<IMeasured>(*this) || As<IArranger>(*this)) Layout::ComponentsChanged(*node_);
}

// ---------------------------------------------------------------- references in documents
std::string References::PathOf(const Object* target) {
    if (!target) return {};
    if (const auto* const component = dynamic_cast<const Component*>(target))
        return component->Owner().Path();
    return static_cast<const Node*>(target)->Path();
}

Node* References::ToNode(Object* object) { return static_cast<Node*>(object); }

// The context is the top node of the template that is being read, or of the copy whose values are
// being set.
Node* References::FindNode(std::string_view path, MemberList& list) {
    auto* const top = static_cast<Node*>(list.context);
    if (!top) {
        list.ReportError("references only work in templates");
        return nullptr;
    }
    if (path == ".") return top;
    const std::vector<Node*> found = top->FindNodes(path);
    if (found.size() == 1) return found[0];
    if (found.empty())
        list.ReportError(Format("there is no node \"{0}\"", path));
    else
        list.ReportError(Format("\"{0}\" could be {1} or {2}", path, found[0]->PathFrom(*top),
                                found[1]->PathFrom(*top)));
    return nullptr;
}

Component* References::FindComponent(Node& node, void* (*cast)(Component&), MemberList& list) {
    for (const auto& component : node.Components())
        if (!component->IsDestroyed() && cast(*component)) return component.get();
    list.ReportError(Format("\"{0}\" has no component of the right kind", node.name));
    return nullptr;
}

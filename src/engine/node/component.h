// What gives nodes their behaviour and their looks.
#pragma once
#include "object.h"

#include <climits>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class Component;
class MemberList;
class Node;

enum class Stage : std::uint8_t { FixedStep, Update, EndOfFrame };
inline constexpr int stageCount = 3;

// What all components of one class share.
struct ComponentClass {
    const std::type_info& type;
    const char* name;  // in templates; empty for classes that only code adds
    std::unique_ptr<Component> (*make)();
    bool steps[stageCount];          // classes that override nothing aren't stepped
    mutable std::vector<int> casts;  // see As
};

// Operations that templates and code call by name: a("Close", [this] { Close(); });
class ActionList {
public:
    explicit ActionList(std::string_view wanted) : wanted_(wanted) {}

    template <class Call> void operator()(std::string_view name, Call&& call) {
        if (answered_ || name != wanted_) return;
        answered_ = true;
        call();
    }

    bool Answered() const { return answered_; }

private:
    std::string_view wanted_;
    bool answered_ = false;
};

// Constructors only set defaults, since the originals of templates run them too, and destructors
// only touch their own members. All else belongs into the callbacks; these may change the tree in
// any way.
class Component : public Object {
public:
    // What templates set and copies take over. OnMembersRead comes after both, before any other
    // callback.
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}
    virtual void Actions(ActionList&) {}

    virtual void OnCreated() {}   // its node is active for the first time
    virtual void OnEnabled() {}   // it and its node are switched on
    virtual void OnFirstRun() {}  // before the first of the steps
    virtual void OnFixedStep() {}
    virtual void OnUpdate() {}
    virtual void OnEndOfFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // at the end of the frame; only if it was created

    Node& Owner() const { return *node_; }
    const ComponentClass& Class() const { return *class_; }
    bool Enabled() const { return enabled_; }
    bool Running() const { return running_; }  // enabled, on an active node
    void SetEnabled(bool enabled);
    void Destroy();  // switched off now, gone at the end of the frame

private:
    friend class Copier;
    friend class Node;
    friend class NodeTree;
    friend void AllMembers(void*, MemberList&);

    void ChangeLayout();

    Node* node_ = nullptr;
    const ComponentClass* class_ = nullptr;
    int places_[stageCount] = {-1, -1, -1};  // in the lists of who is stepped
    bool enabled_ = true, running_ = false;
    bool created_ = false, hasRun_ = false, dying_ = false, buried_ = false, failed_ = false;
};

// ---------------------------------------------------------------- classes
namespace ComponentClasses {
// Whether T overrides it. A private override can't be named from here and counts as one.
template <class T> inline constexpr bool hasUpdate =
    !requires { requires std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>; };
template <class T> inline constexpr bool hasFixedStep =
    !requires { requires std::is_same_v<decltype(&T::OnFixedStep), void (Component::*)()>; };
template <class T> inline constexpr bool hasEndOfFrame =
    !requires { requires std::is_same_v<decltype(&T::OnEndOfFrame), void (Component::*)()>; };

int NewCast();
}  // namespace ComponentClasses

template <class T> ComponentClass& ClassOf() {
    using namespace ComponentClasses;
    static ComponentClass shared{
        typeid(T),
        "",
        []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
        {hasFixedStep<T>, hasUpdate<T>, hasEndOfFrame<T>},
        {}};
    return shared;
}

// A dynamic_cast that is asked once for each pair of classes. Only for the main thread.
template <class T> T* As(Component& component) {
    constexpr int unknown = INT_MIN, none = INT_MIN + 1;
    static const auto cast = std::size_t(ComponentClasses::NewCast());
    std::vector<int>& steps = component.Class().casts;
    if (cast >= steps.size()) steps.resize(cast + 1, unknown);
    char* const self = reinterpret_cast<char*>(&component);
    if (steps[cast] == unknown) {
        T* const found = dynamic_cast<T*>(&component);
        steps[cast] = found ? int(reinterpret_cast<char*>(found) - self) : none;
    }
    return steps[cast] == none ? nullptr : reinterpret_cast<T*>(self + steps[cast]);
}

// ---------------------------------------------------------------- references in documents
// A template writes the end of a path that fits exactly one of its nodes; "." is its topmost. In a
// copy of a tree, what led inside the tree leads into the copy.
namespace References {
std::string PathOf(const Object* target);
Object* TwinOf(const Object* target);  // none outside of what is being copied
Node* FindNode(std::string_view path, MemberList& list);
Node* ToNode(Object* object);
Component* FindComponent(Node& node, void* (*cast)(Component&), MemberList& list);

template <class T> T* To(Object* object) {
    if constexpr (std::is_same_v<T, Node>)
        return ToNode(object);
    else
        return As<T>(static_cast<Component&>(*object));
}
}  // namespace References

template <class T> std::string ToText(const Ref<T>& ref) {
    return References::PathOf(ref.Target());
}

template <class T> bool FromText(std::string_view path, Ref<T>& ref, MemberList& list) {
    Node* const node = References::FindNode(path, list);
    if constexpr (std::is_same_v<T, Node>) {
        if (node) ref = node;
    } else if (node) {
        constexpr auto cast = [](Component& component) -> void* { return As<T>(component); };
        if (Component* const found = References::FindComponent(*node, cast, list))
            ref = As<T>(*found);
    }
    return true;  // what is wrong has been told
}

template <class T> void CopyMember(const Ref<T>& from, Ref<T>& to, MemberList&) {
    Object* const twin = References::TwinOf(from.Target());
    to = twin ? Ref<T>(References::To<T>(twin)) : from;
}

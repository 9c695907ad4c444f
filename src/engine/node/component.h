// Components give nodes their behaviour and their looks.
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

// ClassOf must list the callbacks in this order; otherwise some components aren't stepped.
enum class Stage : std::uint8_t { FixedStep, Update, EndOfFrame };
inline constexpr int stageCount = 3;

// Data that all components of a class share.
struct ComponentClass {
    const std::type_info& type;
    const char* name;  // in templates; empty for classes that only code adds
    std::unique_ptr<Component> (*make)();
    bool steps[stageCount];          // false: the class doesn't override this stage's callback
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

    bool IsAnswered() const { return answered_; }

private:
    std::string_view wanted_;
    bool answered_ = false;
};

// Constructors must only set defaults, because the originals of templates are constructed too.
// Destructors must only touch their own members. Everything else belongs in the callbacks, which
// may change the tree in any way.
class Component : public Object {
public:
    // Lists the members that templates can set and that copies inherit. OnMembersRead is called
    // once they have been read or copied, before any other callback, and again whenever they are
    // set by name.
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}
    virtual void Actions(ActionList&) {}

    virtual void OnCreated() {}   // its node is active for the first time
    virtual void OnEnabled() {}   // it is now enabled, on an active node
    virtual void OnFirstRun() {}  // before its first step
    virtual void OnFixedStep() {}
    virtual void OnUpdate() {}
    virtual void OnEndOfFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // at the end of the frame; only if OnCreated was called

    Node& Owner() const { return *node_; }
    const ComponentClass& Class() const { return *class_; }
    bool Enabled() const { return enabled_; }
    bool Running() const { return running_; }  // enabled, on an active node
    void SetEnabled(bool enabled);
    void Destroy();  // disabled now, deleted at the end of the frame

private:
    friend class Copier;
    friend class Node;
    friend class NodeTree;
    friend void AllMembers(void*, MemberList&);

    void ChangeLayout();

    Node* node_ = nullptr;
    const ComponentClass* class_ = nullptr;
    int stepIndices_[stageCount] = {-1, -1, -1};  // in the lists of components to step; -1: in none
    bool enabled_ = true, running_ = false;
    bool created_ = false, hasRun_ = false, isBeingDestroyed_ = false, mustBeDeleted_ = false,
         failed_ = false;
};

// ---------------------------------------------------------------- classes
namespace ComponentClasses {
// Whether T overrides the callback. A private override can't be named here, which also gives true.
template <class T> inline constexpr bool hasUpdate =
    !requires { requires std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>; };
template <class T> inline constexpr bool hasFixedStep =
    !requires { requires std::is_same_v<decltype(&T::OnFixedStep), void (Component::*)()>; };
template <class T> inline constexpr bool hasEndOfFrame =
    !requires { requires std::is_same_v<decltype(&T::OnEndOfFrame), void (Component::*)()>; };

int NewCastId();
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

// A dynamic_cast that is computed only once for each pair of classes. Only for the main thread.
template <class T> T* As(Component& component) {
    constexpr int unknown = INT_MIN, none = INT_MIN + 1;
    static const auto cast = std::size_t(ComponentClasses::NewCastId());
    std::vector<int>& offsets = component.Class().casts;
    if (cast >= offsets.size()) offsets.resize(cast + 1, unknown);
    char* const self = reinterpret_cast<char*>(&component);
    if (offsets[cast] == unknown) {
        T* const found = dynamic_cast<T*>(&component);
        offsets[cast] = found ? int(reinterpret_cast<char*>(found) - self) : none;
    }
    return offsets[cast] == none ? nullptr : reinterpret_cast<T*>(self + offsets[cast]);
}

// ---------------------------------------------------------------- references in documents
// Templates refer to a node by the end of its path, which must fit exactly one node; "." is the top
// one. When a tree is copied, references inside it lead to the copy.
namespace References {
std::string PathOf(const Object* target);
Object* CopyOf(const Object* target);  // null unless the target is being copied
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
    return true;  // the error has been reported
}

template <class T> void CopyMember(const Ref<T>& from, Ref<T>& to, MemberList&) {
    Object* const twin = References::CopyOf(from.Target());
    to = twin ? Ref<T>(References::To<T>(twin)) : from;
}

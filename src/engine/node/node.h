// A node in the tree of everything that is shown or does something. It has a name, a place and
// components.
#pragma once
#include "component.h"
#include "foundation/values/matrix.h"

#include <string>

class Archive;
class Rectangle;
struct TemplateFile;

enum class KeepWorldTransform { No, Yes };
enum class Search { Active, All };  // All: includes inactive nodes
enum class UnansweredCall { Silent, Logged };

class Node final : public Object {
public:
    explicit Node(std::string name = "Node");
    ~Node() override;

    // If templates can set a new member, Copier::Make must copy it, because players only see copies
    // of templates.
    std::string name;
    // From 0 to 31; cameras select nodes by it. A canvas shares its layer with its elements, but
    // other children don't inherit it. Call SetLayerRecursively for new ones, or the camera that
    // shows the parent may not show them.
    int layer = 0;
    void SetLayerRecursively(int layer);  // for this node and all below it

    // ---- its place in its parent. For canvas elements, this is added to the place that the layout
    // gives them. The layout writes nothing here, except the scale of rows and columns that shrink.
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};

    Vector3 WorldPosition() const { return WorldMatrix().origin; }
    Quaternion WorldRotation() const;
    Vector3 WorldScale() const;
    void SetWorldPosition(Vector3 place);
    void SetWorldRotation(const Quaternion& turn);

    // From its own coordinates to the world's. First lays out whatever has changed.
    Matrix WorldMatrix() const;
    // To its parent's coordinates, as last laid out. For code that walks down the tree.
    Matrix LocalMatrix() const;

    // ---- the tree. The nodes directly below the root are scenes.
    Node* Parent() const { return parent_; }
    Node& Scene();
    bool IsBelow(const Node& other) const;  // a node is below itself

    // Leaves out destroyed children. Returns a copy, so the tree may change while you loop over it.
    std::vector<Node*> Children() const;
    // For loops that call no game code. Also contains nodes that were destroyed in this frame.
    const std::vector<std::unique_ptr<Node>>& RawChildren() const { return children_; }

    // Adds a new last child. On a canvas it fills its parent.
    Node& AddChild(std::string name);
    Node& Add(std::unique_ptr<Node> child, int index = -1);
    void SetParent(Node& parent, KeepWorldTransform keep = KeepWorldTransform::No, int index = -1);
    int Index() const;         // among its parent's children; on a canvas, later ones are in front
    void SetIndex(int index);  // -1 is the last
    // Copies this node and all below it. The copy isn't in the tree until it is added.
    std::unique_ptr<Node> Copy() const;
    void Destroy();  // with all below it: disabled now, deleted at the end of the frame

    bool ActiveSelf() const { return activeSelf_; }
    bool Active() const { return active_; }  // ActiveSelf() of it and of all nodes above it
    void SetActive(bool active);

    // Names from below the scene down to this node: "Gifts/Panel/Title".
    std::string Path() const;
    std::string PathFrom(const Node& top) const;
    Node* FindNode(std::string_view path);                // the path begins right below this node
    std::vector<Node*> FindNodes(std::string_view path);  // the path may begin anywhere below

    // ---- components, by class or by interface
    template <class T> T& Add() { return static_cast<T&>(AddComponent(ClassOf<T>())); }
    Component& AddComponent(const ComponentClass& kind);
    const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

    template <class T> T* Find() const { return static_cast<T*>(FindComponent(Cast<T>)); }
    // From here upwards, this node first.
    template <class T> T* FindAbove(Search search = Search::Active) const {
        return static_cast<T*>(FindComponentAbove(Cast<T>, search));
    }
    // In the order of the tree, this node first.
    template <class T> T* FindBelow(Search search = Search::Active) const {
        return static_cast<T*>(FindComponentBelow(Cast<T>, search));
    }
    template <class T> std::vector<T*> FindAllBelow(Search search = Search::Active) const {
        std::vector<T*> found;
        ForEachComponentBelow(Cast<T>, search, &found, [](void* all, void* part) {
            static_cast<std::vector<T*>*>(all)->push_back(static_cast<T*>(part));
        });
        return found;
    }

    // ---- calls by name, which disabled components answer too
    int Call(std::string_view action);  // returns how many components here have answered
    bool CallUpwards(std::string_view action, UnansweredCall unanswered = UnansweredCall::Silent);
    void LogUnansweredCall(std::string_view action) const;

    // ---- the canvas
    Rectangle* FindRectangle() const { return rectangle_.get(); }
    Rectangle& GetRectangle() const;
    Rectangle& AddRectangle();
    // Call this when the size that a component here measures has changed, or the way in which it
    // arranges the children.
    void LayoutChanged();

private:
    friend class Component;
    friend class Copier;
    friend class NodeTree;
    friend class TemplateBuilder;
    friend class Templates;

    using ComponentCast = void* (*)(Component&);
    template <class T> static void* Cast(Component& component) { return As<T>(component); }
    void* FindComponent(ComponentCast cast) const;
    void* FindComponentAbove(ComponentCast cast, Search search) const;
    void* FindComponentBelow(ComponentCast cast, Search search) const;
    void ForEachComponentBelow(ComponentCast cast, Search search, void* list,
                               void (*add)(void*, void*)) const;

    Component& Attach(const ComponentClass& kind);
    std::size_t RawIndexOf(int index) const;
    void SetTreeActive(bool active);
    void ForgetTree();
    void ReleaseTree();
    void CollectComponents(std::vector<Component*>& all) const;
    void KeepWorldTransformIn(const Node& parent);
    std::unique_ptr<Node> RemoveFromParent();
    void CollectNodesAt(std::string_view path, std::vector<Node*>& found);  // right below this node
    void FindNodes(std::string_view path, std::vector<Node*>& found);

    std::shared_ptr<const Archive> archive_;  // declared before the members that it must outlive
    Node* parent_ = nullptr;
    std::vector<std::unique_ptr<Node>> children_;
    std::vector<std::unique_ptr<Component>> components_;
    std::unique_ptr<Rectangle> rectangle_;
    const TemplateFile* template_ = nullptr;  // the template that it is a copy of
    bool activeSelf_ = true, active_ = false;
    bool isBeingDestroyed_ = false, mustBeDeleted_ = false, hasChildrenToDelete_ = false;
};

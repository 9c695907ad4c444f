/*
 * Keeps a tree in which nodes own their children and components, and finds world places by
 * climbing the parents. A change first sets the flags of a whole branch and then has NodeTree call
 * the components, so callbacks find the branch in its final state. Destroying only disables and
 * marks a node and queues it; it stays in children_ until NodeTree sweeps it out, hence the many
 * tests of IsDestroyed. Adding, moving and destroying throw while the layout runs.
 */
#include "node.h"

#include "foundation/log/log.h"
#include "guard.h"
#include "layout.h"
#include "node_tree.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {
constexpr LogCategory nodeLog{"Nodes"};

void CheckMayChange() {
    if (Layout::Running())
        throw std::logic_error("The tree can't be changed while it is being laid out");
}

// The scale of a transform with this rotation.
Vector3 ScaleOf(const Matrix& place, const Quaternion& turn) {
    // Turning each axis back puts its length, with the sign of a mirrored axis, on one coordinate:
    // after a quarter turn around z the x axis (0, 2, 0) becomes (2, 0, 0), so the scale is 2.
    // Skew from unevenly scaled parents is dropped.
    const Quaternion upright = turn.Inverse();
    return {upright(place.x).x, upright(place.y).y, upright(place.z).z};
}

bool IsIncluded(const Node& node, Search search) { return search == Search::All || node.Active(); }
}  // namespace

Node::Node(std::string name) : name(std::move(name)) {}
// Deletes the children first, because they may use things that a component here owns.
Node::~Node() { std::exchange(children_, {}).clear(); }

void Node::SetLayerRecursively(int newLayer) {
    layer = newLayer;
    for (const auto& child : children_) child->SetLayerRecursively(newLayer);
}

// ---------------------------------------------------------------- place
Matrix Node::LocalMatrix() const {
    Vector3 place = position;
    if (rectangle_) place += Vector3(rectangle_->PivotInParent());
    return Matrix::From(place, rotation, scale);
}

Matrix Node::WorldMatrix() const {
    // Must come first, because LocalMatrix reads the pivot as last laid out.
    Layout::Update(*this);
    Matrix matrix = LocalMatrix();
    for (const Node* n = parent_; n; n = n->parent_) matrix = n->LocalMatrix() * matrix;
    return matrix;
}

Quaternion Node::WorldRotation() const {
    return parent_ ? parent_->WorldRotation() * rotation : rotation;
}

Vector3 Node::WorldScale() const { return ScaleOf(WorldMatrix(), WorldRotation()); }

void Node::SetWorldPosition(Vector3 place) {
    // Only the difference is added, so what the layout contributes to the place of a canvas
    // element stays out of position.
    const Vector3 way = place - WorldPosition();
    position += parent_ ? parent_->WorldMatrix().Inverse().Direction(way) : way;
}

void Node::SetWorldRotation(const Quaternion& wanted) {
    rotation = parent_ ? parent_->WorldRotation().Inverse() * wanted : wanted;
}

// ---------------------------------------------------------------- the tree
Node& Node::Scene() {
    Node* n = this;
    while (n->parent_ && n->parent_->parent_) n = n->parent_;
    return *n;
}

bool Node::IsBelow(const Node& other) const {
    const Node* n = this;
    while (n && n != &other) n = n->parent_;
    return n;
}

std::vector<Node*> Node::Children() const {
    std::vector<Node*> living;
    living.reserve(children_.size());
    for (const auto& child : children_)
        if (!child->IsDestroyed()) living.push_back(child.get());
    return living;
}

// The index in children_, which also contains destroyed nodes.
std::size_t Node::RawIndexOf(int index) const {
    if (index < 0) return children_.size();
    // Only living children count the index down. With A, destroyed B, C and D, index 1 passes A,
    // skips B and stops at C, which is 2 in children_. An index that is too large gives the end.
    std::size_t place = 0;
    for (; place < children_.size(); ++place)
        if (!children_[place]->IsDestroyed() && index-- == 0) break;
    return place;
}

int Node::Index() const {
    if (!parent_) return 0;
    int index = 0;
    for (const auto& child : parent_->children_) {
        if (child.get() == this) break;
        index += !child->IsDestroyed();
    }
    return index;
}

void Node::SetIndex(int index) {
    CheckMayChange();
    if (!parent_ || IsDestroyed()) return;
    auto& siblings = parent_->children_;
    // Taken out first, so the index counts the other siblings: moving A of A, B, C to 1 looks at
    // B, C and gives B, A, C.
    auto self = RemoveFromParent();
    siblings.insert(siblings.begin() + std::ptrdiff_t(parent_->RawIndexOf(index)), std::move(self));
    parent_->LayoutChanged();
}

// Needs a parent. parent_ still points to the old one afterwards, so the caller must put the node
// back into a tree at once.
std::unique_ptr<Node> Node::RemoveFromParent() {
    auto& siblings = parent_->children_;
    const auto place = std::ranges::find(siblings, this, [](const auto& n) { return n.get(); });
    auto self = std::move(*place);
    siblings.erase(place);
    return self;
}

Node& Node::AddChild(std::string childName) {
    auto child = std::make_unique<Node>(std::move(childName));
    if (rectangle_) child->AddRectangle();
    return Add(std::move(child));
}

Node& Node::Add(std::unique_ptr<Node> child, int index) {
    CheckMayChange();
    Node& n = *child;
    n.parent_ = this;
    children_.insert(children_.begin() + std::ptrdiff_t(RawIndexOf(index)), std::move(child));
    if (n.rectangle_) Layout::PlaceChanged(n);
    // active_ still holds the earlier state, so a node moved between two active parents gets no
    // callbacks, while a new one starts inactive and is switched on here.
    const bool active = active_ && n.activeSelf_;
    if (active != n.active_) {
        n.SetTreeActive(active);
        NodeTree::Current().NotifyChanged(n);
    } else if (active) {
        NodeTree::Current().AddCanvas(n);
    }
    return n;
}

// A destroyed node doesn't move any more, and a node that is moved into a destroyed one is
// destroyed too.
void Node::SetParent(Node& parent, KeepWorldTransform keep, int index) {
    CheckMayChange();
    if (!parent_) throw std::logic_error("\"" + name + "\" has no parent and can't be moved");
    if (parent.IsBelow(*this))
        throw std::logic_error("\"" + Path() + "\" can't be moved into itself");
    if (isBeingDestroyed_) return;
    // Such a parent has been through ForgetTree, which may not visit its children again. A parent
    // that is only marked by Destroy takes the child in, and ForgetTree reaches it later.
    if (parent.mustBeDeleted_) return Destroy();
    // With the same parent, -1 keeps the present order instead of moving the node to the end.
    if (&parent == parent_) return index < 0 ? void() : SetIndex(index);
    if (keep == KeepWorldTransform::Yes) KeepWorldTransformIn(parent);
    parent_->LayoutChanged();
    parent.Add(RemoveFromParent(), index);
}

// A stretched element would change its size with the new parent, so it gets its present size as a
// fixed one.
void Node::KeepWorldTransformIn(const Node& parent) {
    // Computed before rotation and scale are overwritten. WorldMatrix also brings the layout up to
    // date, so size_ below is current.
    const Matrix place = parent.WorldMatrix().Inverse() * WorldMatrix();
    rotation = parent.WorldRotation().Inverse() * WorldRotation();
    scale = ScaleOf(place, rotation);
    if (!rectangle_) {
        position = place.origin;
        return;
    }
    Placement& written = rectangle_->written_;
    written.difference = rectangle_->size_;
    written.fitsContent[0] = written.fitsContent[1] = false;
    written.anchorLow = written.anchorHigh =
        parent.rectangle_ ? parent.rectangle_->written_.pivot : Vector2();
    // LocalMatrix adds position to the laid out pivot, so its part is taken off here: for an
    // origin at x 30 and a position of 5, 25 is written. The written place has only two
    // coordinates, so z goes to position.
    written.position = Vector2(place.origin - position);
    position.z = place.origin.z;
}

void Node::Destroy() {
    if (isBeingDestroyed_) return;
    CheckMayChange();
    if (!parent_) throw std::logic_error("\"" + name + "\" has no parent and can't be destroyed");
    // Set before the callbacks, so that Destroy, SetActive and SetParent called from OnDisabled
    // can't start over, revive or move this node.
    isBeingDestroyed_ = true;
    if (active_) {
        SetTreeActive(false);
        NodeTree::Current().NotifyChanged(*this);  // OnDisabled can still use everything
    }
    // Only this node and its own components are marked here; those below are marked by ForgetTree,
    // shortly before they are deleted.
    for (const auto& component : components_) component->MarkAsDestroyed();
    MarkAsDestroyed();
    NodeTree::Current().destroyedNodes_.emplace_back(*this);
    parent_->LayoutChanged();
}

void Node::SetActive(bool active) {
    if (activeSelf_ == active) return;
    CheckMayChange();
    activeSelf_ = active;
    if (parent_) parent_->LayoutChanged();
    if (!parent_ || !parent_->active_ || isBeingDestroyed_) return;
    SetTreeActive(active);
    NodeTree::Current().NotifyChanged(*this);
}

// Calls no component, so callers must follow it with NotifyChanged. A child that was switched off
// itself stays off when its parent is switched on.
void Node::SetTreeActive(bool active) {
    active_ = active;
    if (active) NodeTree::Current().AddCanvas(*this);
    for (const auto& child : children_)
        child->SetTreeActive(active && child->activeSelf_ && !child->isBeingDestroyed_);
}

// Marks the whole branch before OnDestroyed is called. The components' mustBeDeleted_ stays as it
// is, since they are deleted together with their nodes.
void Node::ForgetTree() {
    isBeingDestroyed_ = mustBeDeleted_ = true;
    MarkAsDestroyed();
    for (const auto& component : components_) {
        component->isBeingDestroyed_ = true;
        component->MarkAsDestroyed();
    }
    for (const auto& child : children_) child->ForgetTree();
}

void Node::ReleaseTree() {
    Release();
    for (const auto& component : components_) component->Release();
    for (const auto& child : children_) child->ReleaseTree();
}

// ---------------------------------------------------------------- paths
std::string Node::Path() const {
    const Node* const root = NodeTree::current_ ? &NodeTree::current_->root_ : nullptr;
    // Leaves out the root and the scene: Root/Main/Gifts/Panel gives "Gifts/Panel". A scene gives
    // its own name.
    const bool isTop = !parent_ || parent_ == root || parent_->parent_ == root;
    return isTop ? name : parent_->Path() + "/" + name;
}

std::string Node::PathFrom(const Node& top) const {
    if (this == &top) return ".";
    return parent_ && parent_ != &top ? parent_->PathFrom(top) + "/" + name : name;
}

// Splits off the first name of a path.
static std::pair<std::string_view, std::string_view> SplitPath(std::string_view path) {
    const std::size_t end = path.find('/');
    return {path.substr(0, end), end == path.npos ? std::string_view() : path.substr(end + 1)};
}

// Several children may share a name, so a dead end below one goes on with the next: with two
// Panels, "Panel/Title" finds the Title of the second if the first has none.
Node* Node::FindNode(std::string_view path) {
    if (path.empty() || path == ".") return this;
    const auto [first, rest] = SplitPath(path);
    for (const auto& child : children_)
        if (!child->IsDestroyed() && child->name == first)
            if (Node* const found = child->FindNode(rest)) return found;
    return nullptr;
}

void Node::CollectNodesAt(std::string_view path, std::vector<Node*>& found) {
    if (path.empty() || path == ".") return found.push_back(this);
    const auto [first, rest] = SplitPath(path);
    for (const auto& child : children_)
        if (!child->IsDestroyed() && child->name == first) child->CollectNodesAt(rest, found);
}

std::vector<Node*> Node::FindNodes(std::string_view path) {
    std::vector<Node*> found;
    FindNodes(path, found);
    return found;
}

// Tries the path from this node and then from each one it reaches below. A node is added at most
// once, because only one start fits it.
void Node::FindNodes(std::string_view path, std::vector<Node*>& found) {
    CollectNodesAt(path, found);
    for (const auto& child : children_)
        if (!child->IsDestroyed()) child->FindNodes(path, found);
}

// ---------------------------------------------------------------- components
Component& Node::Attach(const ComponentClass& kind) {
    auto made = kind.make();
    made->class_ = &kind;
    made->node_ = this;
    return *components_.emplace_back(std::move(made));
}

Component& Node::AddComponent(const ComponentClass& kind) {
    CheckMayChange();
    Component& component = Attach(kind);
    Layout::ComponentsChanged(*this);
    // NotifyChanged doesn't enable a component before it is created, hence the order. On an
    // inactive node both wait until it is activated.
    if (active_) {
        NodeTree::Current().NotifyCreated(component);
        NodeTree::Current().NotifyChanged(component);
    }
    return component;
}

// Parents come before children, which gives the order of the callbacks. Destroyed and inactive
// ones are included, so callers must test for them.
void Node::CollectComponents(std::vector<Component*>& all) const {
    for (const auto& component : components_) all.push_back(component.get());
    for (const auto& child : children_) child->CollectComponents(all);
}

void* Node::FindComponent(ComponentCast cast) const {
    for (const auto& component : components_)
        if (!component->IsDestroyed())
            if (void* const part = cast(*component)) return part;
    return nullptr;
}

void* Node::FindComponentAbove(ComponentCast cast, Search search) const {
    // An inactive node is passed over but doesn't end the climb, since nodes above it can be
    // active.
    for (const Node* n = this; n; n = n->parent_)
        if (IsIncluded(*n, search))
            if (void* const part = n->FindComponent(cast)) return part;
    return nullptr;
}

void* Node::FindComponentBelow(ComponentCast cast, Search search) const {
    // Ends the whole branch: below an inactive node nothing is active, and nodes below a destroyed
    // one may not be marked yet.
    if (IsDestroyed() || !IsIncluded(*this, search)) return nullptr;
    if (void* const part = FindComponent(cast)) return part;
    for (const auto& child : children_)
        if (void* const part = child->FindComponentBelow(cast, search)) return part;
    return nullptr;
}

void Node::ForEachComponentBelow(ComponentCast cast, Search search, void* list,
                                 void (*add)(void*, void*)) const {
    if (IsDestroyed() || !IsIncluded(*this, search)) return;
    for (const auto& component : components_)
        if (!component->IsDestroyed())
            if (void* const part = cast(*component)) add(list, part);
    for (const auto& child : children_) child->ForEachComponentBelow(cast, search, list, add);
}

// ---------------------------------------------------------------- calls by name
int Node::Call(std::string_view action) {
    int answers = 0;
    for (std::size_t i = 0; i < components_.size(); ++i) {  // an action may add components
        Component& component = *components_[i];
        if (component.IsDestroyed()) continue;
        ActionList actions(action);
        Guard(action, component, [&] { component.Actions(actions); });
        answers += actions.IsAnswered();
    }
    return answers;
}

bool Node::CallUpwards(std::string_view action, UnansweredCall unanswered) {
    // The first node with an answer ends the climb, but its other components are still asked.
    for (Node* n = this; n; n = n->parent_)
        if (n->Call(action)) return true;
    if (unanswered == UnansweredCall::Logged) LogUnansweredCall(action);
    return false;
}

void Node::LogUnansweredCall(std::string_view action) const {
    Log::Warning(nodeLog, "{0}: no component answers \"{1}\"", Path(), action);
}

// ---------------------------------------------------------------- the canvas
Rectangle& Node::GetRectangle() const {
    if (!rectangle_) throw std::logic_error("\"" + Path() + "\" isn't on a canvas");
    return *rectangle_;
}

Rectangle& Node::AddRectangle() {
    CheckMayChange();
    if (!rectangle_) {
        rectangle_ = std::make_unique<Rectangle>(*this);
        if (active_) NodeTree::Current().AddCanvas(*this);
        Layout::PlaceChanged(*this);
    }
    return *rectangle_;
}

void Node::LayoutChanged() {
    // Without a rectangle there is nothing to lay out, so callers needn't check for one.
    if (!rectangle_) return;
    Layout::ContentChanged(*this, 0);
    Layout::ContentChanged(*this, 1);
}

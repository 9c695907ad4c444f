/*
 * Calls the components' callbacks, steps the running ones and deletes what was destroyed. Node
 * sets its flags and then calls NotifyChanged, which compares them with what each component was
 * last told and calls it if they differ. Each stage has its own list of components; a place in it
 * is emptied, not erased, since the list may be in use while it changes. Destroyed objects wait in
 * queues until DeleteDestroyed tells them, releases them, takes them out of the tree and frees
 * them at the very end.
 */
#include "node_tree.h"

#include "guard.h"
#include "layout.h"
#include "layout_finished.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {
// Some objects may create themselves again whenever they are destroyed. They mustn't block the
// frame.
constexpr int maxRounds = 20;

// Moves the objects for which "buried" is true from one list to the other.
template <class T> void Sweep(std::vector<std::unique_ptr<T>>& from,
                              std::vector<std::unique_ptr<T>>& to, bool T::* buried) {
    // Kept ones move forward in their order into slots that are empty or their own: A, dead X, B
    // becomes A, B and an empty slot. Nothing is deleted here.
    auto kept = from.begin();
    for (auto& one : from)
        if ((*one).*buried)
            to.push_back(std::move(one));
        else
            std::swap(*kept++, one);
    from.erase(kept, from.end());
}
}  // namespace

NodeTree::NodeTree() : previous_(std::exchange(current_, this)) {
    // SetActive can't do this for a node without a parent, and without it the scenes added below
    // would stay inactive.
    root_.active_ = true;
    persistentScene_ = &AddScene("Kept");
    currentScene_ = AddScene("Main");
}

NodeTree::~NodeTree() {
    // Needs this tree as current_, because destroying nodes asks for Current().
    Close();
    current_ = previous_;
}

NodeTree& NodeTree::Current() {
    if (current_) return *current_;
    throw std::logic_error("There is no node tree yet, or it has been destroyed");
}

// ---------------------------------------------------------------- scenes
Node& NodeTree::AddScene(std::string name) { return root_.AddChild(std::move(name)); }

Node* NodeTree::FindScene(std::string_view name) {
    for (Node* const scene : root_.Children())
        if (scene->name == name) return scene;
    return nullptr;
}

Node& NodeTree::CurrentScene() { return currentScene_ ? *currentScene_ : *persistentScene_; }

// ---------------------------------------------------------------- callbacks
void NodeTree::NotifyChanged(Node& top) {
    std::vector<Component*> components;  // a copy, since callbacks may change the tree
    top.CollectComponents(components);
    // OnCreated is called for the whole branch before the first OnEnabled, so OnEnabled can use
    // what the others have set up.
    for (Component* const component : components) NotifyCreated(*component);
    for (Component* const component : components) NotifyChanged(*component);
}

void NodeTree::NotifyCreated(Component& component) {
    if (component.created_ || component.isBeingDestroyed_ || !component.node_->active_) return;
    component.created_ = true;
    Guard("OnCreated", component, [&] { component.OnCreated(); });
}

void NodeTree::NotifyChanged(Component& component) {
    const bool running = component.created_ && component.enabled_ && component.node_->active_ &&
                         !component.isBeingDestroyed_;
    if (running == component.running_) return;  // unchanged, or done by a nested callback
    // Set before the callback, so that a nested change compares with the new state. StartStepping
    // comes before OnEnabled, so that a component that disables itself there is taken out of the
    // lists again.
    component.running_ = running;
    if (running) {
        StartStepping(component);
        Guard("OnEnabled", component, [&] { component.OnEnabled(); });
    } else {
        StopStepping(component);
        Guard("OnDisabled", component, [&] { component.OnDisabled(); });
    }
}

// ---------------------------------------------------------------- steps
void NodeTree::StartStepping(Component& component) {
    if (!component.hasRun_) firstRuns_.emplace_back(component);
    if (component.failed_) return;
    for (int stage = 0; stage < stageCount; ++stage) {
        if (!component.class_->steps[stage]) continue;
        component.stepIndices_[stage] = int(lists_[stage].components.size());
        lists_[stage].components.push_back(&component);
    }
}

void NodeTree::StopStepping(Component& component) {
    for (int stage = 0; stage < stageCount; ++stage) {
        // -1 means not listed, so a second call, as after Fail, changes nothing.
        const int place = std::exchange(component.stepIndices_[stage], -1);
        if (place < 0) continue;
        lists_[stage].components[std::size_t(place)] = nullptr;
        ++lists_[stage].left;
    }
}

void NodeTree::Fail(Component& component) {
    component.failed_ = true;
    StopStepping(component);
}

void NodeTree::CallFirstRuns() {
    for (std::size_t i = 0; i < firstRuns_.size(); ++i) {  // they may enable others
        Component* const component = firstRuns_[i].Get();
        // One that is disabled again by now is dropped, and StartStepping queues it anew when it
        // is next enabled.
        if (!component || !component->running_ || component->hasRun_ || component->failed_)
            continue;
        component->hasRun_ = true;
        Guard("OnFirstRun", *component, [&] { component->OnFirstRun(); });
    }
    firstRuns_.clear();
}

// Components that are enabled meanwhile join at the next stage.
void NodeTree::Step(Stage stage, const char* name, void (Component::*call)()) {
    CallFirstRuns();
    StepList& list = lists_[int(stage)];
    for (std::size_t i = 0, count = list.components.size(); i < count; ++i)
        if (Component* const component = list.components[i])
            Guard(name, *component, [&] { (component->*call)(); });
    // Closes the gaps only when more than half are empty: of 10 places, 5 empty ones stay, but 6
    // leave a list of 4. The rest may have moved then, so their indices are written anew.
    if (list.left * 2 <= list.components.size()) return;
    std::erase(list.components, nullptr);
    list.left = 0;
    for (std::size_t i = 0; i < list.components.size(); ++i)
        list.components[i]->stepIndices_[int(stage)] = int(i);
}

void NodeTree::FixedStep() { Step(Stage::FixedStep, "OnFixedStep", &Component::OnFixedStep); }
void NodeTree::Update() { Step(Stage::Update, "OnUpdate", &Component::OnUpdate); }
void NodeTree::EndOfFrame() { Step(Stage::EndOfFrame, "OnEndOfFrame", &Component::OnEndOfFrame); }

// ---------------------------------------------------------------- layout
void NodeTree::AddCanvas(Node& node) {
    // IsCanvas is tested first, because the second part reads rectangle_. listed_ keeps a node
    // from being entered twice.
    if (!Layout::IsCanvas(node) || std::exchange(node.rectangle_->listed_, true)) return;
    canvases_.emplace_back(node);
}

void NodeTree::LayOut() {
    std::erase_if(canvases_, [](const Ref<Node>& canvas) {
        if (!canvas) return true;
        if (canvas->active_ && Layout::IsCanvas(*canvas)) return false;
        canvas->rectangle_->listed_ = false;
        return true;
    });
    for (const Ref<Node>& canvas : canvases_) Layout::Update(*canvas);
    Guard("LayOut", "screens", [] { layoutFinished.Raise(); });
}

// ---------------------------------------------------------------- destruction
void NodeTree::NotifyDestroyed(std::vector<Node*>& nodes, std::vector<Node*>& thinned) {
    // OnDestroyed may destroy more, which the next round takes up. What is queued after the last
    // round waits for the next call.
    for (int round = 0; round < maxRounds; ++round) {
        std::vector<Component*> told;
        for (const auto& dying : std::exchange(destroyedComponents_, {})) {
            Component* const component = dying.GetEvenIfDestroyed();
            if (!component) continue;  // its tree was never added
            component->mustBeDeleted_ = true;
            thinned.push_back(component->node_);
            told.push_back(component);
        }
        for (const auto& dying : std::exchange(destroyedNodes_, {})) {
            Node* const node = dying.GetEvenIfDestroyed();
            if (!node) continue;
            node->ForgetTree();
            node->CollectComponents(told);
            nodes.push_back(node);
        }
        if (told.empty() && destroyedNodes_.empty()) return;
        // A component can be in told twice, for itself and through its node, or through two nested
        // nodes. Clearing created_ lets only the first call through, and one that was never
        // created gets none.
        for (Component* const component : told)
            if (std::exchange(component->created_, false))
                Guard("OnDestroyed", *component, [&] { component->OnDestroyed(); });
    }
}

void NodeTree::DeleteDestroyed() {
    std::vector<Node*> nodes, thinned;
    NotifyDestroyed(nodes, thinned);
    for (Node* const node : nodes) node->ReleaseTree();  // from here on references can't be used

    // Deleted last, when all lists are consistent again: destructors end fibers, whose exit
    // handlers are game code.
    std::vector<std::unique_ptr<Node>> deadNodes;
    // Declared last and so deleted first, while the nodes that these components point to still
    // exist.
    std::vector<std::unique_ptr<Component>> deadComponents;
    for (Node* const node : thinned)
        Sweep(node->components_, deadComponents, &Component::mustBeDeleted_);
    for (const auto& component : deadComponents) component->Release();
    for (Node* const node : nodes) node->parent_->hasChildrenToDelete_ = true;
    // The flag is cleared at the first child, so a parent that loses 100 children is swept once.
    for (Node* const node : nodes)
        if (std::exchange(node->parent_->hasChildrenToDelete_, false))
            Sweep(node->parent_->children_, deadNodes, &Node::mustBeDeleted_);
}

void NodeTree::Close() {
    for (int round = 0; round < maxRounds && !root_.children_.empty(); ++round) {
        for (Node* const scene : root_.Children()) scene->Destroy();
        DeleteDestroyed();
        persistentScene_ = &root_;  // for objects that create themselves again
    }
    // What is left after the last round is deleted without OnDestroyed.
    std::exchange(root_.children_, {}).clear();
}

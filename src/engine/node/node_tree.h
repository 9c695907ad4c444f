// All nodes of the program, and the stages of a frame, which the frame loop calls.
#pragma once
#include "node.h"

class NodeTree {
public:
    NodeTree();
    ~NodeTree();
    NodeTree(const NodeTree&) = delete;
    static NodeTree& Current();

    // ---- scenes: the nodes directly below the root. Any number of them can exist at the same
    // time.
    Node& Root() { return root_; }
    Node& AddScene(std::string name);
    Node* FindScene(std::string_view name);
    Node& CurrentScene();  // for nodes that need no particular parent
    void SetCurrentScene(Node& scene) { currentScene_ = scene; }
    // For nodes that stay when scenes are destroyed.
    Node& PersistentScene() { return *persistentScene_; }

    // ---- the stages
    void CallFirstRuns();  // call it before stepping fibers; the other stages do this themselves
    void FixedStep();
    void Update();
    void EndOfFrame();
    void LayOut();           // all canvases
    void DeleteDestroyed();  // calls OnDestroyed for destroyed objects, and deletes them

    // Destroys everything, at the end of the program.
    void Close();

private:
    friend class Component;
    friend class Node;
    friend void ReportFailure(std::string_view, Component&);

    // These call the components' callbacks for whatever has changed.
    void NotifyChanged(Node& top);
    void NotifyChanged(Component& component);
    void NotifyCreated(Component& component);
    void NotifyDestroyed(std::vector<Node*>& nodes, std::vector<Node*>& thinned);

    void StartStepping(Component& component);
    void StopStepping(Component& component);
    void Fail(Component& component);  // isn't stepped again, but still gets its last callbacks
    void Step(Stage stage, const char* name, void (Component::*call)());
    void AddCanvas(Node& node);

    struct StepList {
        std::vector<Component*> components;  // null where one has been removed
        std::size_t left = 0;
    };

    static inline NodeTree* current_ = nullptr;
    NodeTree* const previous_;
    Node root_{"Root"};
    Node* persistentScene_;
    Ref<Node> currentScene_;
    StepList lists_[stageCount];
    std::vector<Ref<Component>> firstRuns_;
    std::vector<Ref<Component>> destroyedComponents_;
    std::vector<Ref<Node>> destroyedNodes_;
    std::vector<Ref<Node>> canvases_;
};

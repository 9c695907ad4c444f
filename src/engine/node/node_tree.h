// All nodes of the program, and the stages of their frame. The frame loop goes through these.
#pragma once
#include "node.h"

class NodeTree {
public:
    NodeTree();
    ~NodeTree();
    NodeTree(const NodeTree&) = delete;
    static NodeTree& Current();

    // ---- scenes: the nodes right below the root. They stand side by side until they are
    // destroyed.
    Node& Root() { return root_; }
    Node& AddScene(std::string name);
    Node* FindScene(std::string_view name);
    Node& CurrentScene();  // for what has no place of its own
    void SetCurrentScene(Node& scene) { currentScene_ = scene; }
    Node& KeptScene() { return *keptScene_; }  // for what stays when scenes go

    // ---- the stages
    void FirstRuns();  // before fibers are stepped; the other stages do it themselves
    void FixedStep();
    void Update();
    void EndOfFrame();
    void LayOut();  // all canvases
    void Bury();    // the destroyed hear of it and are freed

    // At the program's end: destroys all that there is.
    void Close();

private:
    friend class Component;
    friend class Node;
    friend void ReportFailure(std::string_view, Component&);

    // Components hear what has changed for them.
    void Tell(Node& top);
    void Tell(Component& component);
    void TellCreated(Component& component);
    void TellDestroyed(std::vector<Node*>& nodes, std::vector<Node*>& thinned);
    void Free(const std::vector<Node*>& nodes, const std::vector<Node*>& thinned);

    void StartStepping(Component& component);
    void StopStepping(Component& component);
    void Fail(Component& component);  // it isn't stepped again, but still hears of its end
    void Step(Stage stage, const char* name, void (Component::*call)());
    void AddCanvas(Node& node);

    struct StepList {
        std::vector<Component*> components;  // none where somebody has left
        std::size_t left = 0;
    };

    static inline NodeTree* current_ = nullptr;
    NodeTree* const outer_;
    Node root_{"Root"};
    Node* keptScene_;
    Ref<Node> currentScene_;
    StepList lists_[stageCount];
    std::vector<Ref<Component>> firstRuns_;
    std::vector<Ref<Component>> dyingComponents_;
    std::vector<Ref<Node>> dyingNodes_;
    std::vector<Ref<Node>> canvases_;
};

// Loads a scene over several frames and adds it to the tree, next to the scenes that are already
// there:
//   SceneLoading loading("Towns/Harbour");
//   while (loading.Step()) co_yield NextStep;
// To remove it, call loading.Scene()->Destroy().
#pragma once
#include "node.h"

class SceneLoading {
public:
    explicit SceneLoading(std::string path) : path_(std::move(path)) {}

    bool Step();  // true while something is left to do
    float Progress() const { return float(stepsDone_) / 3; }
    Node* Scene() const { return scene_.Get(); }  // null if it isn't loaded yet or doesn't exist

private:
    std::string path_;
    int stepsDone_ = 0;
    std::unique_ptr<Node> copy_;
    Ref<Node> scene_;
};

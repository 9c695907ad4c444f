// Brings a scene into the tree, beside those that are there, over several frames:
//   SceneLoading loading("Towns/Harbour");
//   while (loading.Step()) co_yield NextStep;
// It goes with loading.Scene()->Destroy().
#pragma once
#include "node.h"

class SceneLoading {
public:
    explicit SceneLoading(std::string path) : path_(std::move(path)) {}

    bool Step();  // true while something is left to do
    float Progress() const { return float(stepsDone_) / 3; }
    Node* Scene() const { return scene_.Get(); }  // none before the end, or when there is none

private:
    std::string path_;
    int stepsDone_ = 0;
    std::unique_ptr<Node> copy_;
    Ref<Node> scene_;
};

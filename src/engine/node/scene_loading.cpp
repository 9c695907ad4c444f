/*
 * Spreads the work over three calls of Step: finding the original, copying it and adding the copy
 * to the tree.
 */
#include "scene_loading.h"

#include "node_tree.h"
#include "templates.h"

bool SceneLoading::Step() {
    if (stepsDone_ == 3) return false;
    const Node* const original = Templates::Current().FindOriginal(path_);
    // Skips to the end: the count becomes 3 and Scene stays null.
    if (!original)
        stepsDone_ = 2;
    else if (stepsDone_ == 1)
        copy_ = original->Copy();
    else if (stepsDone_ == 2)
        scene_ = NodeTree::Current().Root().Add(std::move(copy_));
    return ++stepsDone_ < 3;
}

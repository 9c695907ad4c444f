// What a dream brings, taken out of its archive.
#pragma once
#include "engine/node/node_tree.h"

// Null where the template has no such component.
template <class T> T* CopyOfTemplate(const Node* original) {
    if (!original || !original->Find<T>()) return nullptr;
    return NodeTree::Current().KeptScene().Add(original->Copy()).template Find<T>();
}

// Creates the parts of a dream from the templates in its archive.
#pragma once
#include "engine/node/node_tree.h"

// Null if the template has no such component.
template <class T> T* CopyOfTemplate(const Node* original) {
    if (!original || !original->Find<T>()) return nullptr;
    return NodeTree::Current().PersistentScene().Add(original->Copy()).template Find<T>();
}

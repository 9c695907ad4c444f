// What is seen on the board are copies of templates. None when there is none or it is broken: the
// log has a line about it, and the board plays on without.
#pragma once
#include "engine/node/node.h"

Node* AddLook(const std::string& path, Node& parent);  // on the parent's layer

template <class T> T* AddLook(const std::string& path, Node& parent) {
    Node* const made = AddLook(path, parent);
    return made ? made->Find<T>() : nullptr;
}

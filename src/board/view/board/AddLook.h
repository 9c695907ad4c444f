// What is seen on the board are copies of templates. None when there is none or it is broken: the
// log has a line about it, and the board plays on without.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/json.h"

// On the parent's layer.
Node* AddLook(const std::string& path, Node& parent, const Json& values = {});

template <class T> T* AddLook(const std::string& path, Node& parent) {
    Node* const made = AddLook(path, parent);
    return made ? made->Find<T>() : nullptr;
}

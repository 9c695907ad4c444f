// Adds a copy of a template to the view of a board. If the template is missing or broken, logs this
// once and returns null; the board works without it.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/json.h"

// The copy is drawn on the parent's layer.
Node* AddCopyOfTemplate(const std::string& path, Node& parent, const Json& values = {});

template <class T> T* AddCopyOfTemplate(const std::string& path, Node& parent) {
    Node* const made = AddCopyOfTemplate(path, parent);
    return made ? made->Find<T>() : nullptr;
}

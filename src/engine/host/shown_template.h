// Shows a template on a canvas of its own.
#pragma once
#include <string>

class Node;

// Shows a copy in front of everything, with a camera of its own. To close it, destroy the copy's
// scene. Returns null if there is no such template, and throws if it is broken.
Node* ShowTemplate(const std::string& path);

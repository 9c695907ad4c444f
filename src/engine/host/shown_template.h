// Shows a template on a canvas of its own.
#pragma once
#include <string>

class Node;

// In front of all that is there, with a camera of its own. Everything goes when the copy's scene
// does. None when there is no such template; throws when it is broken.
Node* ShowTemplate(const std::string& path);

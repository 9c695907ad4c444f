// For templates that the game can do without.
#pragma once
#include "node.h"

#include <string>

// Like Templates::FindOriginal, but returns null if the template is broken, and logs its errors
// once.
Node* FindOriginal(const std::string& path);

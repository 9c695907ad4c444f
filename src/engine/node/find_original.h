// For templates that the game can do without.
#pragma once
#include "node.h"

#include <string>

// Like Templates::Original, but a broken template gives null, and its errors are logged once.
Node* FindOriginal(const std::string& path);

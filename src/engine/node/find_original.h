// For templates that the game can go on without.
#pragma once
#include "node.h"

#include <string>

// As Templates::Original, but a broken one is as good as none, and the log tells its faults once.
Node* FindOriginal(const std::string& path);

// For tools and tests: lists the archives that the build has packed, except for the manifest and
// the level databases.
#pragma once
#include <string>
#include <vector>

std::vector<std::string> PackedArchives(const std::string& content);  // their paths

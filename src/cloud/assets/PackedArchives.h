// For tools and tests: lists the archives that the build has packed.
#pragma once
#include <string>
#include <vector>

std::vector<std::string> PackedArchives(const std::string& content);  // their paths

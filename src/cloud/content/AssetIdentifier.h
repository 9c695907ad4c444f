// The name of an archive that can be downloaded.
#pragma once
#include <string>
#include <vector>

struct AssetIdentifier {
    std::string Id;
    std::vector<std::string> Tags = {};
};

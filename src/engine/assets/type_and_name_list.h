// As which types a template can be asked for: its node, its components, and their interfaces.
#pragma once
#include <string>
#include <vector>

class Node;

struct TypeAndNameList {
    explicit TypeAndNameList(const Node& asset);

    std::vector<std::string> DisplayNames;  // interfaces stand a little to the right
    std::vector<std::string> ReturnTypeNames;
};

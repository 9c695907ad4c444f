// Lists the types that a template can be loaded as: Node, its components, and their interfaces.
#pragma once
#include <string>
#include <vector>

class Node;

struct TypeAndNameList {
    explicit TypeAndNameList(const Node& asset);

    std::vector<std::string> DisplayNames;  // interfaces are indented
    std::vector<std::string> ReturnTypeNames;
};

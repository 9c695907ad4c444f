// Remembers where each node was when it was first animated. Later flights start from there too,
// even if an earlier one has moved the node.
#pragma once
#include "engine/node/node.h"

#include <vector>

class OriginalPositions {
public:
    // The position is relative to where the layout puts the node, so it stays right when the
    // window's size changes.
    Vector3 GetPosition(Node& node) {
        std::erase_if(all_, [](const Place& one) { return !one.node; });
        for (const Place& one : all_)
            if (one.node.Get() == &node) return one.position;
        return all_.emplace_back(node, node.position).position;
    }

private:
    struct Place {
        Ref<Node> node;
        Vector3 position;
    };
    std::vector<Place> all_;
};

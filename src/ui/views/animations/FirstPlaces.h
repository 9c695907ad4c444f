// Where flights begin: at the place that a node had when it was first seen, wherever an earlier
// flight has left it.
#pragma once
#include "engine/node/node.h"

#include <vector>

class FirstPlaces {
public:
    // Apart from where the layout puts it, so that it stays true when the window changes.
    Vector3 Of(Node& node) {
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

// On the copy of a person: it stands, moves and speaks as she does.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

#include <vector>

class RevealCharacter final : public Component {
public:
    Ref<Node> ParentCharacter;

    // What she carries follows piece by piece, since several things may have the same names inside.
    void LinkThing(Node& copy, Node& original);
    void OnEnabled() override;
    void OnDisabled() override { frameStarts_ = {}; }
    void Follow();

private:
    struct Link {
        Ref<Node> own, parent;
    };
    void BuildLinks();

    std::vector<Link> links_, things_;
    Connection frameStarts_;
};

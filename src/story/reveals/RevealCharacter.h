// On the copy of a person: makes it stand, move and speak like the original.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

#include <vector>

class RevealCharacter final : public Component {
public:
    Ref<Node> ParentCharacter;

    // Things that the person carries are linked node by node, because several may use the same
    // names.
    void LinkAttachment(Node& copy, Node& original);
    void OnEnabled() override;
    void OnDisabled() override { frameStarts_ = {}; }
    void CopyPose();

private:
    struct Link {
        Ref<Node> own, parent;
    };
    void BuildLinks();

    std::vector<Link> links_, attachmentLinks_;
    Connection frameStarts_;
};

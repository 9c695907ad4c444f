/*
 * Copies the pose of one node tree to another at each frame start. The first CopyPose pairs the
 * nodes of both trees by name, while the nodes of carried things are paired earlier, by their
 * place among the children, and stay in a list of their own. LinkAttachment must therefore run
 * before the first CopyPose, or the carried nodes could be paired by name as well.
 */
#include "RevealCharacter.h"

#include "engine/draw/cameras/camera.h"
#include "engine/models/model.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <map>

// FrameStarts is raised after all clips have been applied, and everything that follows them has
// moved.
void RevealCharacter::OnEnabled() {
    frameStarts_ = Camera::FrameStarts.Connect([this] { CopyPose(); });
}

void RevealCharacter::LinkAttachment(Node& copy, Node& original) {
    attachmentLinks_.push_back({copy, original});
    const auto &own = copy.RawChildren(), &others = original.RawChildren();
    // Pairs only as many children as both sides have: with three and two, the third stays
    // unlinked.
    for (std::size_t i = 0; i < std::min(own.size(), others.size()); ++i)
        LinkAttachment(*own[i], *others[i]);
}

template <class Call> static void ForEachNodeBelow(Node& node, const Call& call) {
    call(node);
    for (Node* const child : node.Children()) ForEachNodeBelow(*child, call);
}

// If several nodes have the same name, the last one wins.
void RevealCharacter::BuildLinks() {
    std::map<std::string_view, Node*> named;
    ForEachNodeBelow(*ParentCharacter, [&](Node& node) { named[node.name] = &node; });
    ForEachNodeBelow(Owner(), [&](Node& node) {
        const bool isThing =
            Contains(attachmentLinks_, &node, [](const Link& one) { return one.own.Get(); });
        const auto found = named.find(node.name);
        if (!isThing && node.Active() && &node != &Owner() && found != named.end())
            links_.push_back({node, found->second});
    });
    links_.insert(links_.begin(), {Owner(), ParentCharacter});  // even if their names differ
}

void RevealCharacter::CopyPose() {
    if (!ParentCharacter) return;
    // Happens once, so nodes that become active later aren't linked by name. The list is never
    // empty afterwards, because BuildLinks adds at least the pair of roots.
    if (links_.empty()) BuildLinks();
    // In both lists a parent comes before its children. Moving a node also moves what hangs below
    // it, so a child that was placed first would be shifted again.
    for (const auto* const links : {&links_, &attachmentLinks_})
        for (const auto& [own, parent] : *links) {
            // Either node may have been destroyed since the link was made.
            if (!own || !parent) continue;
            own->SetWorldPosition(parent->WorldPosition());
            own->SetWorldRotation(parent->WorldRotation());
            own->scale = parent->scale;
        }
    auto* const model = Owner().FindBelow<Model>();
    const auto* const hers = ParentCharacter->FindBelow<Model>();
    if (model && hers) model->SetMouth(hers->Mouth());
}

/*
 * Creates the nodes for a chain's links and moves them to the links' interpolated poses at the end
 * of each frame. Init goes through the links that exist at that time, so Chain::BuildLinks must
 * run first.
 */
#include "VisualChain.h"

#include "board/view/board/AddCopyOfTemplate.h"

void VisualChain::Members(MemberList& m) {
    m("visualHanger", visualHanger_);
    m("links", linkTemplates_);
}

void VisualChain::Init(const Chain& physicsChain) {
    chain_ = &physicsChain;
    for (const auto& link : physicsChain.Links()) {
        if (link.get() == physicsChain.Hanger() || linkTemplates_.empty()) continue;
        Node* const drawn =
            AddCopyOfTemplate(linkTemplates_[links_.size() % linkTemplates_.size()], Owner());
        if (drawn) drawn->scale = {link->Scale(), link->Scale(), 1};
        // A failed copy is stored as null, so that indices still match those of Chain::Links.
        links_.emplace_back(drawn);
    }
}

static void CopyPose(Node& drawn, const ChainLink& link) {
    const Vector2 place = link.DrawnPosition();
    // Keeps the node's own z, since the physics has none.
    drawn.position = {place.x, place.y, drawn.position.z};
    drawn.rotation = Quaternion::FromAngles({0, 0, link.DrawnAngle()});
}

void VisualChain::OnEndOfFrame() {
    if (!chain_) return;
    for (std::size_t i = 0; i < links_.size(); ++i)
        if (links_[i]) CopyPose(*links_[i], *chain_->Links()[i]);
    if (visualHanger_ && chain_->Hanger()) CopyPose(*visualHanger_, *chain_->Hanger());
}

#include "TransformFollowers.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"

void LocalPositionSync::Members(MemberList& m) { m("childTransform", childTransform_); }

void LocalPositionSync::OnEndOfFrame() {
    if (!childTransform_) return;
    childTransform_->position = Owner().position;
    childTransform_->rotation = Owner().rotation;
}

void TransformDebug::Members(MemberList& m) {
    m("lossyPosition", lossyPosition);
    m("lossyScale", lossyScale);
}

void TransformDebug::OnUpdate() {
    lossyPosition = Owner().WorldPosition();
    lossyScale = Owner().WorldScale();
}

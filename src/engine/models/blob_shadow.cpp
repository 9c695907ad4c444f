#include "blob_shadow.h"

#include "model.h"

void CharacterBlobShadow::Members(MemberList& m) { m("rootBone", rootBone); }

void CharacterBlobShadow::OnFirstRun() {
    const Model* const model = Owner().FindAbove<Model>();
    if (rootBone || !model) return;
    if (Node* const foot = model->FindBone("footL")) left_ = *foot;
    if (Node* const foot = model->FindBone("footR")) right_ = *foot;
}

void CharacterBlobShadow::OnEndOfFrame() {
    if (!rootBone && !(left_ && right_)) return;
    const Vector3 above = rootBone ? rootBone->WorldPosition()
                                   : (left_->WorldPosition() + right_->WorldPosition()) * 0.5f;
    Owner().SetWorldPosition({above.x, Owner().WorldPosition().y, above.z});
}

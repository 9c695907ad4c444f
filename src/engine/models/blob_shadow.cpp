#include "blob_shadow.h"

#include "model.h"

void CharacterBlobShadow::Members(MemberList& m) { m("rootBone", rootBone); }

void CharacterBlobShadow::OnFirstRun() {
    const Model* const model = Owner().FindAbove<Model>();
    if (Node* const hips = !rootBone && model ? model->FindBone("hips") : nullptr) rootBone = *hips;
}

void CharacterBlobShadow::OnEndOfFrame() {
    if (!rootBone) return;
    const Vector3 above = rootBone->WorldPosition();
    Owner().SetWorldPosition({above.x, Owner().WorldPosition().y, above.z});
}

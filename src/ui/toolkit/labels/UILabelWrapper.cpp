/*
 * Hands the label's text to a canvas text instead of filling a mesh.
 */
#include "UILabelWrapper.h"

#include "engine/canvas/text.h"

void UILabelWrapper::Members(MemberList& m) { m("text", target_); }

void UILabelWrapper::OnFill(MeshData&) {
    if (target_) target_->Set(Text());
}

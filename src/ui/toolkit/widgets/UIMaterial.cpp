/*
 * Gives the size of a whole texture, or zero without one, and lists a material's serialised
 * members.
 */
#include "UIMaterial.h"

#include "engine/draw/texture.h"
#include "foundation/records/members.h"

Vector2 UIWholeTexture::Size() const {
    return texture_ ? Vector2{float(texture_->Width()), float(texture_->Height())} : Vector2();
}

void UIMaterial::Members(MemberList& m) {
    m("shader", shader);
    m("colour", colour);
}

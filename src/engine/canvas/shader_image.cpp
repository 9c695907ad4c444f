#include "shader_image.h"

#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "foundation/records/members.h"

void ShaderImage::Members(MemberList& m) {
    Graphic::Members(m);
    m("material", material);
}

void ShaderImage::DrawContent(DrawList& list) {
    if (!material) return;
    if (!white_) white_ = std::make_shared<Texture>(Bitmap(1, 1, 0xFFFFFFFF));
    list.SetMaterial(material.get());
    list.Quad(Area(), *white_, colour);
    list.SetMaterial(nullptr);
}

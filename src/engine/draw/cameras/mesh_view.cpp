#include "mesh_view.h"

void MeshView::Members(MemberList& m) {
    m("material", material);
    m("tint", tint);
    m("order", order);
}

void MeshView::Draw(DrawList& list) {
    static const Material solid("Solid");
    if (!mesh) return;
    const SharedTexture shown = texture || !material ? texture : material->MainTexture();
    list.SetMaterial(material ? material.get() : &solid);
    list.Draw(*mesh, shown.get(), tint);
}

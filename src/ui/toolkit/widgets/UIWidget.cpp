/*
 * Keeps the mesh of a widget up to date. Setters collect flags in changeFlags_ through Mark, which
 * lists the widget with UIFrame once; TryUpdateGeometry then fills the mesh again or only
 * recolours it, and Draw passes it on with materials_. The mesh exists from OnCreated to
 * OnDestroyed, and outside that time nothing is filled or drawn.
 */
#include "UIWidget.h"

#include "ui/toolkit/elements/SameValue.h"

#include <algorithm>

bool PostFillEvent::HasListeners() const {
    // Entries of the list can be null, so a list that isn't empty may still have no listener.
    return list_ && std::ranges::any_of(list_->all, [](const Listener* one) { return one; });
}

void UIWidget::Members(MemberList& m) {
    m("color", color_);
    m("pivot", pivot_);
}

void UIWidget::OnMembersRead() {
    MarkMaterialsDirty();
    MarkAsChanged();
}

void UIWidget::Actions(ActionList& a) {
    a("UIElementNeedDefaultSize", [this] {
        if (mesh_) SetSize(mesh_->Bounds().Size());
    });
}

void UIWidget::OnCreated() {
    mesh_.emplace();
    if (Element()) Owner().scale.z = DEFAULT_SCALE_Z;
    Initialize();
    MarkAsChanged();
    TryUpdateGeometry();
}

void UIWidget::OnEnabled() {
    isListed_ = false;  // disabled widgets are removed from the list at the end of a frame
    // Mark only stores the flags while the widget isn't running, so changes from that time are
    // passed on here.
    if (IsMarkedForChange()) Mark(changeFlags_);
}

void UIWidget::Mark(UIChangeFlags change) {
    changeFlags_ = UIChangeFlags(int(changeFlags_) | int(change));
    if (!Running() || isListed_) return;
    isListed_ = true;
    UIFrame::Mark(*this);
}

// ---------------------------------------------------------------- colour and size
void UIWidget::SetColor(const Colour& color) {
    if (IsSame(color, color_)) return;
    color_ = color;
    Mark(UIChangeFlags::Colors);
}

void UIWidget::SetPivot(UIPivot pivot) {
    if (pivot == pivot_) return;
    pivot_ = pivot;
    Mark(UIChangeFlags::All);
}

Vector2 UIWidget::Size() const {
    const UIElement* const element = Element();
    return element ? element->Size() : Vector2{1, 1};
}

void UIWidget::SetSize(Vector2 size) {
    UIElement* const element = Element();
    if (!element) return;
    element->SetSize(size);
    Owner().scale.z = DEFAULT_SCALE_Z;
    MarkAsChanged();
}

Vector2 UIWidget::PivotOffset() const {
    if (!UIPivotExtensions::IsKnown(pivot_)) return {};
    // Pivots are numbered in rows of three. 5 is column 2 of row 1, which gives an offset of (-1,
    // 0.5).
    return {float(int(pivot_) % 3) / -2, float(int(pivot_) / 3) / 2};
}

const IUITexture* UIWidget::MainTexture() {
    const UIMaterial* const material = GetMaterial();
    return material ? material->texture.get() : nullptr;
}

// ---------------------------------------------------------------- mesh
void UIWidget::TryUpdateGeometry() {
    // Reset even if there's nothing to do, so that the next change can list the widget again.
    isListed_ = false;
    if (!IsMarkedForChange()) return;
    UpdateGeometry();
    // Fill has cleared the flags already, but the path that only changes colours leaves them set.
    changeFlags_ = UIChangeFlags::None;
}

bool UIWidget::UpdateGeometry() {
    // Shared by all widgets, so its content lasts only until the next one is filled. OnFill and
    // the listeners mustn't update another widget's geometry, as that would clear the data they
    // are working on.
    static MeshData reusableMeshData;
    if (!mesh_ || !IsMarkedForChange()) return false;
    reusableMeshData.Clear();
    // The order matters: the colours are only written if nothing but the colour has changed and
    // there are no listeners, whose edits to the mesh would otherwise be skipped.
    if (changeFlags_ != UIChangeFlags::Colors || OnPostFill.HasListeners() ||
        !UpdateGeometryColorsOnly(*mesh_, reusableMeshData.colors))
        Fill(reusableMeshData);
    return true;
}

void UIWidget::Fill(MeshData& data) {
    mesh_->Clear();
    OnFill(data);
    if (OnPostFill.HasListeners()) data.ColorAll();
    OnPostFill.Raise(data);
    changeFlags_ = UIChangeFlags::None;
    // The mesh was cleared above, so a widget that adds nothing ends up with an empty one.
    if (data.IsEmpty()) return;
    const Vector2 size = Size();
    // For an element of 200 × 100 the offset is (-100, 50). It centres corners that run right and
    // down from the origin, as those of UITiledSprite do.
    data.ApplyToMesh(*mesh_, {-size.x / 2, size.y / 2});
    if (data.numSubmeshes != subMeshesWithMaterials_) UpdateMaterials(data.numSubmeshes);
}

void UIWidget::UpdateMaterials(int subMeshes) {
    materials_.clear();
    for (int i = 0; i < subMeshes; ++i) {
        const UIMaterial* const material = GetMaterials(i);
        // Stops at the first null so that the materials keep the indices of their sub-meshes. The
        // count is then smaller than the number of sub-meshes, so the next Fill tries again.
        if (!material) break;
        materials_.push_back(*material);
    }
    subMeshesWithMaterials_ = int(materials_.size());
}

void UIWidget::Draw(DrawList& list) {
    if (mesh_) mesh_->Draw(list, materials_);
}

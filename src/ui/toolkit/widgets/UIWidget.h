// The base class of everything that draws in an element. Changes only mark a widget; UIFrame fills
// its mesh at the end of the frame. Derived classes build the mesh in OnFill, and return what it's
// drawn with in GetMaterial.
#pragma once
#include "MeshData.h"
#include "UIMaterial.h"
#include "UIMesh.h"
#include "engine/draw/cameras/visible.h"
#include "foundation/events/event.h"
#include "ui/toolkit/UIMath.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/elements/UIFrame.h"
#include "ui/toolkit/elements/UIPivot.h"
#include "ui/toolkit/elements/UIUtility.h"

enum class UIChangeFlags { None = 0, Verts = 1, Colors = 2, All = 255 };

// Raised when a mesh has been filled. Listeners may edit it.
struct PostFillEvent : Event<MeshData&> {
    bool HasListeners() const;
};

class UIWidget : public Component, public IVisible, public IWidgetArea, public IUIWidget {
public:
    static constexpr float DEFAULT_SCALE_Z = 0.987f;

    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void Actions(ActionList& a) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override { mesh_.reset(); }

    PostFillEvent OnPostFill;

    const Colour& Color() const { return color_; }
    void SetColor(const Colour& color);
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { SetColor(color_.WithAlpha(alpha)); }
    UIPivot Pivot() const { return pivot_; }
    void SetPivot(UIPivot pivot);

    UIElement* Element() const { return UIElementExtensions::GetElement(*this); }
    Vector2 Size() const override;  // of its element; 1 × 1 without one
    void SetSize(Vector2 size);     // ignored without an element
    Vector2 PivotOffset() const override;

    // Null if it isn't drawn.
    virtual const UIMaterial* GetMaterial() = 0;
    virtual const UIMaterial* GetMaterials(int subMesh) {
        return subMesh ? nullptr : GetMaterial();
    }
    const IUITexture* MainTexture();
    void MarkMaterialsDirty() { subMeshesWithMaterials_ = 0; }

    void MarkAsChanged() override { Mark(UIChangeFlags::All); }
    bool IsMarkedForChange() const override { return changeFlags_ != UIChangeFlags::None; }
    UIChangeFlags ChangeFlags() const { return changeFlags_; }
    // Marks the widget at the end of the frame, even if it's disabled.
    static void MarkAsChangedInLateUpdate(UIWidget& widget) { UIFrame::MarkLate(widget); }
    static void RemoveFromMarkAsChangedInLateUpdate(UIWidget& w) { UIFrame::ForgetLate(w); }

    bool UpdateGeometry();  // false: there was nothing to do
    void TryUpdateGeometry() override;
    const UIMesh* Mesh() const { return mesh_ ? &*mesh_ : nullptr; }

    // Gives the element the aspect ratio of its picture.
    virtual void CorrectAspect(AspectCorrection) {}
    void CorrectAspect() { CorrectAspect(AspectCorrection::Fit); }

    void Draw(DrawList& list) override;

protected:
    virtual void Initialize() {}
    // Add the corners of a quad clockwise, starting at the lower left or the upper right, because
    // UIFillModifier expects that.
    virtual void OnFill(MeshData& data) = 0;
    // Called instead of OnFill if only the colour has changed and nothing listens to OnPostFill.
    // Returns false if the mesh has to be filled anyway.
    virtual bool UpdateGeometryColorsOnly(UIMesh&, std::vector<Colour>&) { return false; }
    void Mark(UIChangeFlags change);
    void UpdateMaterials(int subMeshes);

    Colour color_;
    UIPivot pivot_ = UIPivot::Center;

private:
    void Fill(MeshData& data);

    UIChangeFlags changeFlags_ = UIChangeFlags::All;
    bool isListed_ = false;
    std::optional<UIMesh> mesh_;
    std::vector<UIMaterial> materials_;  // of the sub-meshes
    int subMeshesWithMaterials_ = 0;     // 0: materials_ is out of date
};

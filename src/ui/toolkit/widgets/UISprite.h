// A sprite of an atlas that fills its element: corners keep their size, sides and middle stretch.
//
//   Coin: { UIElement: { size: "96 96" }, UISprite: { atlas: "toolkit/Atlas", spriteName:
//   "icons/coin" } }
#pragma once
#include "Slices.h"
#include "UIAtlas.h"
#include "UIWidget.h"

class UISprite : public UIWidget, public ICheckedContent {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    std::string FindError() const override;

    UIAtlas* Atlas() const { return atlas_.Get(); }
    void SetAtlas(UIAtlas* atlas);  // without a sprite name, shows the first one
    const std::string& SpriteName() const { return spriteName_; }
    void SetSpriteName(std::string name);
    const UIAtlas::SharedSprite& Sprite();  // null: nothing is drawn
    void SetSprite(UIAtlas::SharedSprite sprite);

    Rect OuterUV();
    Rect InnerUV();

    bool FillCenter() const { return fillCenter_; }
    void SetFillCenter(bool fill) { Change(fillCenter_, fill); }
    bool FillBottom() const { return fillBottom_; }
    void SetFillBottom(bool fill) { Change(fillBottom_, fill); }
    bool FillSides() const { return fillSides_; }
    void SetFillSides(bool fill) { Change(fillSides_, fill); }
    bool FillTop() const { return fillTop_; }
    void SetFillTop(bool fill) { Change(fillTop_, fill); }
    bool KeepAspect() const { return keepAspect_; }
    void SetKeepAspect(bool keep) { Change(keepAspect_, keep); }
    bool Mirrored() const { return mirrored_; }
    void SetMirrored(bool mirrored);
    float PixelSizeFactor() const { return pixelSize_; }
    void SetPixelSizeFactor(float factor);  // scales the border
    float CenterFillAmount() const { return centerFillAmount_; }
    void SetCenterFillAmount(float amount);  // stored, but not used
    int MaterialIndex() const { return materialIndex_; }
    void SetMaterialIndex(int index);

    const UIMaterial* GetAtlasMaterial() const;
    const UIMaterial* GetMaterial() override;
    void CorrectAspect(AspectCorrection correction) override;
    Vector2 PivotOffset() const override;
    virtual void UpdateUVs(bool force);

protected:
    void Initialize() override { UpdateUVs(true); }
    void OnFill(MeshData& data) override;
    bool UpdateGeometryColorsOnly(UIMesh& mesh, std::vector<Colour>& buffer) override;
    bool CanBeDrawn();          // logs each problem once
    float BorderScale() const;  // units for each pixel of its border
    template <class T> void Change(T& member, const T& value) {
        if (member == value) return;
        member = value;
        MarkAsChanged();
    }

    Rect outer_, inner_;      // the sprite's last values
    Rect outerUV_, innerUV_;  // the same, in texture coordinates

private:
    struct Area {
        Vector2 size, offset;
    };
    struct SliceRange {
        Slice from, to;
    };
    Area DrawnArea();
    std::vector<Slice> SliceAxis(int axis, float length, bool isHalf);
    bool IsHidden(SliceStage column, SliceStage row) const;
    void AddSlice(MeshData& data, Vector2 corner, const SliceRange& across,
                  const SliceRange& up) const;
    void ForgetSprite();

    UIAsset<UIAtlas> atlas_;
    std::string spriteName_;
    bool fillCenter_ = true, fillBottom_ = true, fillSides_ = true, fillTop_ = true;
    bool mirrored_ = false, keepAspect_ = false;
    float pixelSize_ = 1, centerFillAmount_ = 1;
    int materialIndex_ = 0;
    bool hasWarnedAboutMaterial_ = false;
    UIAtlas::SharedSprite sprite_;
    bool spriteSet_ = false;
};

// A sprite that is narrower at the bottom. At 1, its lower edge is a point.
class UITaperedSprite : public UISprite {
public:
    void Members(MemberList& m) override;
    float TaperAmount() const { return taperAmount_; }
    void SetTaperAmount(float amount) { Change(taperAmount_, amount); }

protected:
    void OnFill(MeshData& data) override;

private:
    float taperAmount_ = 0;
};
